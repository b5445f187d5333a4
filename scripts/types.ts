/** Checks the types of everything together, then of each app by itself: an app knows only the states that it has. */
import { spawn } from 'node:child_process';
import { apps } from './apps.ts';

const check = (name: string, project: string) => new Promise<boolean>((resolve) => {
  const state = `node_modules/.cache/types-${name}.tsbuildinfo`;
  spawn('vue-tsc', ['--noEmit', '--incremental', '--tsBuildInfoFile', state, '-p', project], { stdio: 'inherit', shell: true })
    .on('close', (code) => resolve(code === 0));
});

const results = await Promise.all([
  check('all', 'tsconfig.json'),
  ...apps.map(({ name }) => check(name, `src/apps/${name}/tsconfig.json`)),
]);
if (!results.every(Boolean)) process.exit(1);
