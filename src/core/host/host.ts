/** What the phone's web view offers. Older apps lack some members: ask for each one before the call. */
export interface AndroidHost {
  /** Bytes go as Base64, with ";base64" behind the type. Nothing is answered. */
  save?: (fileName: string, mime: string, data: string) => void;
  share?: (fileName: string, mime: string, data: string) => void;
  print?: (title: string) => void;
  /** Lets the user pick a file; its text comes through the native callbacks. */
  open?: (callbackId: string) => void;
  openLink?: (url: string) => void;
  drive?: DriveFunction;
  upd?: (command: string, callbackId: string) => void;
  /** Listens to the user in a language; the text comes through `nextVoiceReply`. */
  voice?: (language: string) => void;
  /** The complete list of pending alarms as JSON. */
  setAlarms?: (alarms: string) => void;
  alarmStatus?: () => unknown;
  testAlarm?: () => void;
  exit?: () => void;
}

/** Operation, its arguments as JSON text, and the id under which the answer will come. */
export type DriveFunction = (operation: string, args: string, callbackId: string) => void;

export interface HostWindow {
  tabrixAndroid?: AndroidHost;
  // The desktop host. Saved path, or nothing when the user cancelled.
  tabrixSave?: (text: string) => Promise<string | null | undefined>;
  tabrixExport?: (fileName: string, data: string) => Promise<string | null | undefined>;
  /** The chosen file's text, or "". */
  tabrixOpen?: () => Promise<string>;
  tabrixAuto?: (text: string) => unknown;
  tabrixDrive?: DriveFunction;
  tabrixUpd?: (command: string, callbackId: string) => void;
}

/** The page's window, through which every native function is reached; looked up afresh at each call. */
export const hostWindow = globalThis as HostWindow;

/** True in the desktop host. */
export const hasDesktopSave = () => typeof hostWindow.tabrixSave === "function";

/** True in the phone's app. */
export const hasAndroidSave = () => typeof hostWindow.tabrixAndroid?.save === "function";
