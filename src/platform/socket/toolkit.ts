import { openInTime } from './socket';

/** Phones and browsers have the same. */
export const openSocket = openInTime((address, { onOpen, onText, onEnd }) => {
  const socket = new WebSocket(address);
  const leave = () => {
    // Android closes none that isn't open yet.
    socket.onopen = () => socket.close();
    socket.onmessage = null;
    socket.onclose = null;
    socket.onerror = null;
    socket.close();
  };
  const end = (error?: Error) => {
    // After an error a phone may think that it is still there.
    leave();
    onEnd(error);
  };
  socket.onopen = onOpen;
  socket.onmessage = ({ data }) => {
    if (typeof data === 'string') onText(data);
  };
  socket.onclose = () => end();
  // Only phones say more.
  socket.onerror = (event) =>
    end(new Error('message' in event ? String(event.message) : 'The connection failed'));
  const isOpen = () => socket.readyState === WebSocket.OPEN;
  return {
    isOpen,
    send: (text) => {
      if (isOpen()) socket.send(text);
    },
    close: leave,
  };
});
