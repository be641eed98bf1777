import UdpSockets from 'react-native-udp';
import type { Datagrams } from './datagrams';

export const hear: Datagrams['hear'] = ({ address, port }, { onBytes, onError }) => {
  const socket = UdpSockets.createSocket({ type: 'udp4', reusePort: true });
  let isOver = false;
  const stop = () => {
    if (!isOver) {
      isOver = true;
      socket.close();
    }
  };
  socket.on('message', (bytes: Uint8Array) => {
    if (!isOver) onBytes(bytes);
  });
  socket.on('error', (error: Error) => {
    if (!isOver) {
      stop();
      onError(error);
    }
  });
  socket.once('listening', () => {
    if (!isOver) socket.addMembership(address);
  });
  socket.bind(port);
  return stop;
};
