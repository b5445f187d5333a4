/** Type-checks everything together, then each app on its own, so that an app cannot use another app's states. */
import { spawn } from 'node:child_process';
import { availableParallelism, freemem } from 'node:os';
import { apps } from './apps.ts';

const memoryOfOneCheck = 1.5e9;

const check = (name: string, project: string) =>
  new Promise<boolean>((resolve) => {
    const state = `node_modules/.cache/types-${name}.tsbuildinfo`;
    spawn(`vue-tsc --noEmit --incremental --tsBuildInfoFile ${state} -p ${project}`, {
      stdio: 'inherit',
      shell: true,
    }).on('close', (code) => resolve(code === 0));
  });

const waiting = [['all', 'tsconfig.json'], ...apps.map(({ name }) => [name, `src/apps/${name}/tsconfig.json`])] as [
  string,
  string,
][];
let isRight = true;

/** Runs checks from the queue until it is empty. */
async function work() {
  for (let next = waiting.shift(); next; next = waiting.shift()) {
    if (!(await check(...next))) isRight = false;
  }
}

// Run checks in parallel, but only as many as fit in the free memory.
const beside = Math.min(waiting.length, availableParallelism(), Math.floor(freemem() / memoryOfOneCheck) || 1);
await Promise.all(Array.from({ length: beside }, work));
if (!isRight) process.exit(1);
