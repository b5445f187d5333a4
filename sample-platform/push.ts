import type { Server as HttpServer } from 'node:http';
import { Server } from 'socket.io';
import type { School } from './school/school';

/** The push server: knows who is connected and relays what they send each other. */
export function openPush(server: HttpServer, school: () => School) {
  const io = new Server(server);

  io.on('connection', (socket) => {
    socket.on('socketMap', ({ myID, ssk }) => {
      if (school().sessions.get(ssk)?.id === Number(myID)) void socket.join(`user-${myID}`);
    });
    socket.on('message', (message) => {
      // A class knows its pupils by their accounts in the classroom.
      const pupil = school().children.find(({ classroom }) => classroom?.uid === Number(message.peerID));
      const room = io.to(`user-${pupil?.uid ?? message.peerID}`);
      room.emit(message.Type, message);
      const sender = school().children.find(({ uid }) => message.Type === `Banvo_chat${uid}`);
      if (sender?.classroom) room.emit(`Banvo_chat${sender.classroom.uid}`, message);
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
