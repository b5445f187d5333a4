import { createServer, type Server as HttpServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Server } from 'socket.io';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { appConf } from '../config/appConf';
import { setAppProfile, useAppProfile } from '../profile';
import { useUser } from '../session';
import { useMySocket } from './mySocket';

let http: HttpServer;
let io: Server;
let announced: unknown[];

async function openServer(options = {}, port = 0) {
  http = createServer();
  io = new Server(http, { cors: { origin: '*' }, ...options });
  io.on('connection', (socket) => socket.on('socketMap', (who) => announced.push(who)));
  await new Promise<void>((resolve) => http.listen(port, resolve));
  return `http://127.0.0.1:${(http.address() as AddressInfo).port}`;
}

beforeEach(async () => {
  announced = [];
  appConf.socket = await openServer();
});

afterEach(async () => {
  useMySocket().$dispose();
  await io.close();
});

const signIn = () => useUser().loginEnd({ ssk: 'parent', data: { uid: 7 } });
const isAnnounced = (times: number) => vi.waitFor(() => expect(announced).toHaveLength(times), 3000);

it('registers the parent, registers again after a change of server, and keeps its listeners', async () => {
  signIn();
  const heard = vi.fn();
  const connected = vi.fn();
  useMySocket().listen('Banvo_APP', heard);
  useMySocket().listen('connect', connected);
  await isAnnounced(1);
  expect(announced).toEqual([{ myID: 7, ssk: 'parent' }]);
  const old = io;
  appConf.socket = await openServer();
  await isAnnounced(2);
  expect(old.sockets.sockets.size).toBe(0);
  await old.close();
  io.emit('Banvo_APP', { from: 'msg' });
  await vi.waitFor(() => expect(heard).toHaveBeenCalledExactlyOnceWith({ from: 'msg' }));
  expect(connected).toHaveBeenCalledTimes(2);
});

it('acknowledges what the server sends, and hands it to the app unless another user has sent it', async () => {
  const receive = vi.fn();
  setAppProfile({ ...useAppProfile(), push: { ...useAppProfile().push!, receive } });
  signIn();
  useMySocket();
  await isAnnounced(1);
  await io.timeout(1000).emitWithAck('msg', { Type: 'msg', peerID: 7, type: 11 });
  await io.timeout(1000).emitWithAck('msg', { type: 11 });
  expect(receive).toHaveBeenCalledExactlyOnceWith({ type: 11 });
});

it('falls back to polling if web sockets are blocked', async () => {
  await io.close();
  appConf.socket = await openServer({ transports: ['polling'] });
  signIn();
  useMySocket();
  await isAnnounced(1);
});

it('connects to a server of Socket.IO 2, stays connected, and also connects to the newer server that replaces it', async () => {
  await io.close();
  const versions: string[] = [];
  // Such a server ignores the protocol version that the client asks for, and always uses its own.
  const allowRequest = ({ _query }: any, allow: any) => {
    versions.push(_query.EIO);
    _query.EIO = '3';
    allow(null, true);
  };
  appConf.socket = await openServer({ allowEIO3: true, allowRequest, pingInterval: 100, pingTimeout: 500 });
  const heard = vi.fn();
  signIn();
  useMySocket().listen('msg', heard);
  await isAnnounced(1);
  await new Promise((resolve) => setTimeout(resolve, 1000));
  await io.timeout(1000).emitWithAck('msg', { type: 11 });
  expect(heard).toHaveBeenCalledOnce();
  expect(versions).toEqual(['4', '3']);

  const connection = useMySocket().socket!;
  connection.io.timeout(200).reconnectionDelay(10);
  await io.close();
  await vi.waitUntil(() => connection.disconnected);
  await openServer({}, Number(new URL(appConf.socket).port));
  window.dispatchEvent(new Event('online'));
  await isAnnounced(2);
});

it('registers only once after an outage of the push server, however long it was', async () => {
  vi.useFakeTimers({ toFake: ['setInterval'] });
  signIn();
  useMySocket();
  await isAnnounced(1);
  const connection = useMySocket().socket!;
  await io.close();
  await vi.waitUntil(() => connection.disconnected);
  vi.advanceTimersByTime(90_000);
  vi.useRealTimers();
  await openServer({}, Number(new URL(appConf.socket).port));
  window.dispatchEvent(new Event('online'));
  await vi.waitUntil(() => connection.connected, 3000);
  await io.timeout(1000).emitWithAck('msg', {});
  expect(announced).toHaveLength(2);
});

it('keeps a single connection if set up twice at once, and closes it when the parent signs out', async () => {
  signIn();
  const { initSocket } = useMySocket();
  await isAnnounced(1);
  await Promise.all([initSocket(), initSocket()]);
  await isAnnounced(2);
  useUser().clearCache();
  await vi.waitFor(() => expect(io.sockets.sockets.size).toBe(0));
});
