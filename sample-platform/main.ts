/*
 * Starts the sample platform together with the development pages, then prints the address of each
 * app and the sample accounts for signing in.
 */
import { apps } from '../scripts/apps';
import { devPages } from './devPages';
import { sampleCode } from './features/signIn';
import { startPlatform } from './platform';

const port = Number(process.env.PORT ?? 4173);
const { origin } = await startPlatform({ port, pages: devPages }).catch((error: NodeJS.ErrnoException) => {
  // Only a taken port gets the friendly hint; other start-up errors are rethrown with their stack.
  if (error.code !== 'EADDRINUSE') throw error;
  console.error(`Port ${port} is taken. Choose another one, for example: PORT=${port + 1} npm start`);
  process.exit(1);
});

const subApps = apps
  .slice(1)
  .map(({ name, folder }) => `  ${`${name}:`.padEnd(8)} ${origin}/${folder}`)
  .join('\n');

console.log(`
  Marevo:  ${origin}
${subApps}
  Gallery: ${origin}/gallery
  账号 13800138000（家长） chenyuhang（学生） shenjiahe（学生，Pluvo） lizhiqiang（教师）  密码 Marevo2026  验证码 ${sampleCode}
`);
