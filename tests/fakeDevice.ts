import type { DeviceBridge } from '@/core/native/channel';

/**
 * A fake native action, sync or async. If it is a generator, each yielded value is a
 * progress callback. A thrown error goes to the failure callback.
 */
type Action = (...args: any[]) => unknown;

export interface FakeDevice {
  /** Every call, as "Service.action" and its arguments. */
  calls: [action: string, ...args: unknown[]][];
  /** Contents of the phone's files, by path. */
  files: Map<string, string>;
}

/**
 * Installs a fake native bridge with a file system and downloads. `actions` adds or overrides native actions. The function
 * must not refer to anything outside itself, because journeys inject its source into the browser.
 */
export function fakeDevice(actions: Record<string, Action> = {}): FakeDevice {
  const calls: FakeDevice['calls'] = [];
  const files = new Map<string, string>();
  const directories = {
    data: 'file:///data',
    cache: 'file:///cache',
    temporary: 'file:///tmp',
    documents: 'file:///documents',
  };
  const entry = (path: string) => ({
    name: path.split('/').pop(),
    isDirectory: !files.has(path),
    nativeURL: path,
    localURL: `app://localhost/_app_file_${path.slice(7)}`,
  });
  const found = (path: string) => {
    if (!files.has(path)) throw { code: 1 };
    return files.get(path)!;
  };

  const all: Record<string, Action> = {
    'FilePlugin.directories': () => directories,
    'FilePlugin.resolve': (path) => found(path) && entry(path),
    'FilePlugin.createDirectory': entry,
    'FilePlugin.read': found,
    'FilePlugin.write': (path, base64, { append }) => void files.set(path, (append ? found(path) : '') + base64),
    'FilePlugin.remove': (path) => void (found(path) && files.delete(path)),
    'FilePlugin.copy': (from, to) => {
      files.set(to, found(from));
      return entry(to);
    },
    'FilePlugin.move': (from, to) => {
      files.set(to, found(from));
      files.delete(from);
      return entry(to);
    },
    'FileTransferPlugin.download': ({ url, target }) => {
      files.set(target, url);
      return entry(target);
    },
    ...actions,
  };
  const services = [...new Set(Object.keys(all).map((name) => name.split('.')[0]!))];

  const exec: DeviceBridge['exec'] = async (success, failure, service, action, args) => {
    const name = `${service}.${action}`;
    calls.push([name, ...args]);
    try {
      const answer: any = await all[name]?.(...args);
      if (typeof answer?.next !== 'function') return success(answer);
      let step = await answer.next();
      for (; !step.done; step = await answer.next()) success(step.value);
      success(step.value);
    } catch (error) {
      failure(error);
    }
  };
  window.deviceBridge = { exec, services, assetOrigin: 'app://localhost' };
  return { calls, files };
}

/** Returns the arguments of each call of one action. */
export const callsOf = ({ calls }: FakeDevice, action: string) =>
  calls.filter(([name]) => name === action).map(([, ...args]) => args);
