import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import express, { type RequestHandler } from 'express';
import { confScript } from './conf';
import { createControl } from './control';
import { openPush } from './push';
import { routes } from './routes';
import { openSchool } from './school/school';
import type { Reply, Route, Session } from './types';

const wait = (ms = 0) => new Promise((resolve) => setTimeout(resolve, ms));

function isAllowed({ for: wanted }: Route, session?: Session) {
  return wanted === 'nobody' || (session !== undefined && (wanted === 'anybody' || wanted === session.kind));
}

/**
 * The two platforms in one process, with one sample school: for running and
 * testing the app. `pages` serves the app itself.
 */
export async function startPlatform({ port = 0, pages }: { port?: number; pages: (server: Server) => RequestHandler | Promise<RequestHandler> }) {
  const app = express();
  const server = createServer(app);
  let school = openSchool();
  const push = openPush(server, () => school);
  const control = createControl(() => {
    school = openSchool();
  }, push.send);
  let origin = '';

  app.use('/control', control.router);

  app.all('/:server/index.php', express.urlencoded({ extended: true, limit: '20mb' }), async (request, response) => {
    const { r = '', callback, ...query } = request.query as Record<string, string>;
    const params = { ...query, ...request.body };
    const ssk = String(params.ssk ?? '');
    const session = school.sessions.get(ssk);
    const route = routes[r];
    const disturbance = control.disturbanceOf(r);
    await wait(disturbance?.delay);
    if (disturbance?.never) return;
    if (disturbance?.httpStatus) return void response.sendStatus(disturbance.httpStatus);

    let reply: Reply;
    if (disturbance?.reply) reply = disturbance.reply;
    else if (!route) reply = { status: 404, msg: `示例平台还没有 ${r}` };
    else if (!isAllowed(route, session)) reply = { status: 401, msg: '登录失效' };
    else reply = await route.answer({ params, ssk, session, server: request.params.server, origin, school });

    const envelope = { status: 0, msg: '', ...reply };
    if (callback) response.type('js').send(`${String(callback).replace(/[^\w$.]/g, '')}(${JSON.stringify(envelope)})`);
    else response.json(envelope);
  });

  app.get('/js/conf.js', (_request, response) => {
    response.type('js').send(confScript(origin));
  });

  app.use(await pages(server));

  await new Promise<void>((resolve) => server.listen(port, '127.0.0.1', resolve));
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  return {
    origin,
    close: () => {
      push.close();
      server.closeAllConnections();
      return new Promise((resolve) => server.close(resolve));
    },
  };
}
