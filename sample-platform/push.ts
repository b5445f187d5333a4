import type { Server as HttpServer } from 'node:http';
import { Server } from 'socket.io';
import { accountID } from './school/people';
import type { School } from './school/school';

/** The push server: knows who is connected and relays what they send each other, by the numbers that their apps have announced. */
export function openPush(server: HttpServer, school: () => School) {
  const io = new Server(server);

  /** As whom somebody is known: a pupil by the account's number, and by that of the classroom. */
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
    /** To one account, wherever it is signed in. */
    tell: (uid: number, event: string, message: unknown) => void io.to(`user-${uid}`).emit(event, message),
    send: (event: string, message: unknown) => void io.emit(event, message),
    close: () => void io.close(),
  };
}
