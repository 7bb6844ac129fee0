import { startApp } from "../src/shell/startApp.tsx";

startApp();
