import type { Server as HttpServer } from 'node:http';
import { Server } from 'socket.io';
import { accountID } from './school/people';
import type { School } from './school/school';

/**
 * Starts the push server. Each app announces its user's id after connecting, and
 * messages are relayed to the connections with the recipient's id.
 */
export function openPush(server: HttpServer, school: () => School) {
  const io = new Server(server);

  /** Returns the ids that a user may announce: the account id and, for a pupil, the classroom uid. */
  const numbersOf = (uid: number) => [accountID(uid), school().children.find((one) => one.uid === uid)?.classroom?.uid];

  io.on('connection', (socket) => {
    socket.on('socketMap', ({ myID, ssk }) => {
      const uid = school().sessions.get(ssk)?.id;
      if (uid && numbersOf(uid).includes(Number(myID))) void socket.join([`user-${uid}`, `known-as-${myID}`]);
    });
    socket.on('message', (message) => {
      io.to(`known-as-${message.peerID}`).emit(message.Type, message);
    });
    socket.on('joinRoom', ({ roomName }) => void socket.join(roomName));
  });

  return {
    /** Sends an event to every connection of one account. */
    tell: (uid: number, event: string, message: unknown) => void io.to(`user-${uid}`).emit(event, message),
    send: (event: string, message: unknown) => void io.emit(event, message),
    close: () => void io.close(),
  };
}
