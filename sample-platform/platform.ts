/*
 * Runs one HTTP server that plays both the main and the classroom platform for a sample school. A
 * request names a server in its path and a route in `r`; it passes the simulated disturbances,
 * then the checks of route, server, dialect and session, before the route's handler answers.
 * Requests without `r` fall through to the static files and the apps' pages. The school can be
 * replaced while the server runs, so long-lived parts receive a function that returns the current
 * one.
 */
import { once } from 'node:events';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import express, { type RequestHandler, type Response } from 'express';
import { confScript } from './conf';
import { createControl } from './control';
import { apps } from './dialects';
import { differenceOf, inWordsOf, refusalOf } from './dialects/dialect';
import { parentSchool } from './features/parentSchool';
import { outsidePages } from './features/resources';
import { fileStores } from './features/uploads';
import { printPage } from './printPage';
import { openPush } from './push';
import { markRefused } from './refusal';
import { loadRoutes } from './routes';
import { portraits } from './school/portrait';
import { asking } from './school/accounts';
import { openSchool } from './school/school';
import type { Reply, Route, Session } from './types';

const wait = (ms = 0) => new Promise((resolve) => setTimeout(resolve, ms));

const isClassroom = (server: string) => server.startsWith('classroom-');

const sharedServers = ['course', 'study', 'teaching', 'store', 'signing', 'upload'];

/**
 * True if this server has the route. The main app's academy server and the classroom servers
 * have only their own platform's routes; the sub-apps' servers have both.
 */
function isAnswered({ for: wanted, on }: Route, server: string) {
  // A sub-app's server answers routes of both platforms; an unknown server name answers none.
  if (!isClassroom(server) && server !== 'academy') return sharedServers.includes(server);
  // Routes for nobody or anybody exist on both platforms. For the rest, a classroom server needs a
  // classroom route and `academy` one that is not.
  return ['nobody', 'anybody'].includes(String(wanted)) || isClassroom(server) === (on === 'classroom');
}

function isAllowed({ for: wanted, on }: Route, server: string, session?: Session) {
  if (wanted === 'nobody') return true;
  if (!session) return false;
  // "anybody" still needs a session, but neither a signed-in person nor a matching server.
  if (wanted === 'anybody') return true;
  // Reject a session that was issued for another server. zor's server (`teaching`)
  // is the exception: it accepts sessions of both platforms.
  if (server !== 'teaching' && session.server !== (isClassroom(server) ? server : undefined)) return false;
  // A session is issued before sign-in, so it can exist without a person.
  if (!session.person) return false;
  // On a classroom route a parent acts for a child, and so counts as a pupil.
  const person = on === 'classroom' && session.person === 'parent' ? 'pupil' : session.person;
  // `wanted` can be one role or a list, and "account" accepts any signed-in person.
  return wanted === 'account' || [wanted].flat().includes(person);
}

/** Starts a server that simulates both platforms for one sample school. `pages` returns the handler that serves the apps themselves. */
export async function startPlatform({
  port = 0,
  pages,
}: {
  port?: number;
  pages: (server: Server) => RequestHandler | Promise<RequestHandler>;
}) {
  const routes = await loadRoutes();
  const app = express();
  const server = createServer(app);
  let school = openSchool();
  const push = openPush(server, () => school);
  const control = createControl(() => {
    school = openSchool();
  }, push.send);
  // Empty until the server listens, because port 0 is resolved only then. Handlers must read it at
  // request time.
  let origin = '';

  app.use('/control', control.router);

  /** Applies the simulated failure or delay that is set for a route, if any. Resolves with true if the route's handler must not reply. */
  async function misbehave(
    route: string,
    response: Response,
    send: (reply: Reply) => void = (reply) => response.json(reply),
  ) {
    const disturbance = control.disturbanceOf(route);
    await wait(disturbance?.delay);
    // Nothing is sent and the caller stops, so the request stays open without a reply.
    if (disturbance?.never) return true;
    if (disturbance?.httpStatus) response.sendStatus(disturbance.httpStatus);
    else if (disturbance?.reply) send(disturbance.reply);
    // A delay alone resolves with false, so the real handler still answers, only later. If both
    // are set, the HTTP status wins over the reply.
    return Boolean(disturbance?.httpStatus || disturbance?.reply);
  }

  app.use(parentSchool({ origin: () => origin, misbehave }));
  app.use(fileStores({ school: () => school, origin: () => origin, misbehave }));

  app.all(
    '/:server{/index.php}',
    express.urlencoded({ extended: true, limit: '20mb' }),
    async (request, response, next) => {
      const { r, callback, ...query } = request.query as Record<string, string>;
      if (!r) return next();
      // On duplicate names the body overrides the query.
      const params = { ...query, ...request.body };
      const server = String(request.params.server);
      const ssk = String(params.ssk ?? '');
      const session = school.sessions.get(ssk);
      const route = routes[r];
      const caller = apps[params.app];
      const difference = differenceOf(caller?.dialect, r);
      const send = (reply: Reply) => {
        const { status = 0 } = reply;
        // A handler may leave out `msg` and `status`, which means success with status 0. Replacing
        // `{origin}` in the finished text reaches addresses at any depth of the data.
        const envelope = JSON.stringify({
          msg: '',
          ...reply,
          status: caller?.hasTextStatus ? String(status) : status,
        }).replaceAll('{origin}', origin);
        // With `callback` the reply is a JSONP script. Characters that cannot occur in a dotted
        // name are dropped, so "a.b(1)" becomes "a.b1".
        if (callback) response.type('js').send(`${String(callback).replace(/[^\w$.]/g, '')}(${envelope})`);
        else response.type('json').send(envelope);
      };
      // Comes before the route lookup, so a failure can be simulated even for a route that does
      // not exist.
      if (await misbehave(r, response, send)) return;

      // Names the app, server and route in the message, which also goes into the refusal header.
      const refuse = (reason: string) => {
        const msg = `${caller?.name ?? 'somebody'} asked ${server} for ${r}: ${reason}`;
        send({ status: 404, msg: markRefused(response, msg) });
      };
      if (!route) return refuse('no such route');
      if (!isAnswered(route, server)) return refuse('not answered there');
      const refusal = refusalOf(difference, request.method, server, params);
      if (refusal) return refuse(refusal);

      let reply: Reply;
      if (!isAllowed(route, server, session)) reply = { status: 401, msg: '登录失效' };
      else
        reply = inWordsOf(
          difference,
          await route.answer({
            params,
            ssk,
            ...asking(school, route, session ?? {}, params.uid),
            server,
            origin,
            school,
            tell: push.tell,
          }),
        );
      send(reply);
    },
  );

  app.get('/js/conf.js', (_request, response) => {
    response.type('js').send(confScript(origin));
  });

  app.use(outsidePages, printPage, portraits);
  app.use('/files', express.static(join(import.meta.dirname, 'files')));
  // Comes last, so the apps' handler sees only what nothing above has answered.
  app.use(await pages(server));

  // The address can be read only once the server listens. An error such as a taken port rejects
  // this promise, which `main.ts` handles.
  await once(server.listen(port, '127.0.0.1'), 'listening');
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  return {
    origin,
    close: () => {
      push.close();
      // `server.close` waits for open connections, so they are ended first.
      server.closeAllConnections();
      return new Promise((resolve) => server.close(resolve));
    },
  };
}
