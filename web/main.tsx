/*
 * Starts the app and discards whatever the call returns.
 */
import { startApp } from "../src/shell/startApp.tsx";

void startApp();
