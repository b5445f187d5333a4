import { io, type ManagerOptions, WebSocket } from 'socket.io-client';

/**
 * Connects to a push server of any version of Socket.IO. The library itself supports only versions 3 and 4.
 * Versions 1 and 2 are recognised only if `transports` begins with "websocket".
 */
export function connect(address: string, options: Partial<ManagerOptions>) {
  const { transports } = options;
  const connection = io(address, options);
  connection.on('connect_error', ({ message }) => {
    const isOld = message.includes('server in v2.x');
    // After any other failure, begin with the new protocol again, because the server may have been upgraded.
    connection.io.opts.transports = isOld ? [OldWebSocket] : transports;
    if (isOld) connection.disconnect().connect();
  });
  return connection;
}

/**
 * Translates between the library and a server of Socket.IO 1 or 2, which differs in two ways:
 * - It lets the client join ("40") unasked, and doesn't repeat the session id of its first message ("0").
 * - The client sends the pings ("2"), and the server answers them ("3").
 */
class OldWebSocket extends WebSocket {
  private handshake = '';

  override doOpen() {
    // Ask for the old protocol, so that a newer server that has replaced the old one refuses the connection unless it supports both.
    this.query.EIO = '3';
    return super.doOpen();
  }

  protected override onData(data: string) {
    if (data[0] === '0') this.handshake = data.slice(1);
    super.onData(data === '40' ? data + this.handshake : data === '3' ? '2' : data);
  }

  override doWrite(packet: Parameters<WebSocket['doWrite']>[0], data: string) {
    if (data === '3') setTimeout(() => this.send([{ type: 'ping' }]), JSON.parse(this.handshake).pingInterval);
    // Send the first ping instead of the request to join, or the client joins twice.
    else super.doWrite(packet, data === '40' ? '2' : data);
  }
}
