/** What the main app hands to a sub-app, in the address of its start page. */
export interface LaunchData {
  /** The sub-app's state to open; its home when absent. */
  state?: string;
  param?: Record<string, unknown>;
  /** Dremo only. */
  serverType?: number;
  /** The platform that the sub-app talks to. */
  svHost?: string;
  /** 3: the sub-app runs inside the main app. */
  hostType?: number;
  /** The parent's session, for orders on the parent's account. */
  hostSsk?: string;
}

export const launchQuery = (ssk: string, data: LaunchData) =>
  `#/init?ssk=${encodeURIComponent(ssk)}&data=${encodeURIComponent(JSON.stringify(data))}&from=0&outside=true`;

/** Reads `data` of a launch address, percent-encoded or as it stands. */
export function readLaunchData(text: string): LaunchData | undefined {
  for (const read of [() => text, () => decodeURIComponent(text)]) {
    try {
      return JSON.parse(read());
    } catch {
      // Not in this form.
    }
  }
  return undefined;
}
