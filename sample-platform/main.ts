import { devPages } from './devPages';
import { sampleCode } from './features/signIn';
import { startPlatform } from './platform';

const { origin } = await startPlatform({ port: Number(process.env.PORT ?? 4173), pages: devPages });

console.log(`
  Marevo:  ${origin}
  Pluvo:   ${origin}/module/pluvo/www/  学生账号 chenshihan
  Gallery: ${origin}/gallery
  账号 13800138000  密码 Marevo2026  验证码 ${sampleCode}
`);
