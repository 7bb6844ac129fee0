import { live } from "../live.ts";

/** A field of the open section was typed in since it opened: whoever loads the page again asks first. The shell keeps it. */
export const wasTypedIn = live(false);
