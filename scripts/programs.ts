import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

export function isProgram(path: string) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** Returns the path of a program on the PATH, or undefined. */
export const findProgram = (name: string) =>
  (process.env.PATH ?? '')
    .split(delimiter)
    .map((folder) => join(folder, name))
    .find(isProgram);

/** Runs a shell command, showing its output, and returns whether it succeeded. */
export const run = (command: string) => spawnSync(command, { stdio: 'inherit', shell: true }).status === 0;

/** Installs Debian packages, with `sudo` unless the user is root. Returns false if that fails or the system has no apt. */
export function aptInstall(packages: string) {
  if (!findProgram('apt-get')) return false;
  console.log(`Installing ${packages} for the tests…`);
  const apt = `${process.getuid?.() === 0 ? '' : 'sudo '}env DEBIAN_FRONTEND=noninteractive apt-get -qq`;
  // Install even if `update` fails, which it does as soon as one package source is unreachable.
  return run(`${apt} update; ${apt} install -y --no-install-recommends ${packages} >/dev/null`);
}
