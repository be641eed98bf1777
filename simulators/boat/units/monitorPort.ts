import type { Port } from '../network/unit';

/** Each message begins with its length, in two bytes. */
const QUESTION = Buffer.from('\0\x06\0\x01mont', 'latin1');
const ANSWER = Buffer.from('\0\x06\0\x02mont', 'latin1');

/** By which a phone knows that a chartplotter is still there: it answers as often as it is asked. */
export const monitorPort: Port = {
  serve(connection) {
    let received = Buffer.alloc(0);
    connection.on('data', (bytes: Buffer) => {
      received = Buffer.concat([received, bytes]);
      while (received.length >= 2 && received.length >= 2 + received.readUInt16BE()) {
        const end = 2 + received.readUInt16BE();
        if (received.subarray(0, end).equals(QUESTION)) connection.write(ANSWER);
        received = received.subarray(end);
      }
    });
    connection.on('end', () => connection.end());
  },
};
