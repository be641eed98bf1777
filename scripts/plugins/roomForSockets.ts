import { type ConfigPlugin, withMainApplication } from 'expo/config-plugins';

const ANCHOR = '    loadReactNative(this)\n';
const SOURCE = `    // A websocket has its place in the queue until it ends, and whoever looks for units asks hundreds of addresses.
    val sockets = okhttp3.Dispatcher().apply { maxRequests = 1024 }
    com.facebook.react.modules.websocket.WebSocketModule.setCustomClientBuilder { it.dispatcher(sockets) }
`;
/** What stands in a project that is there already. */
const EARLIER = / *\/\/[^\n]*\n *val sockets = [^\n]*\n[^\n]*WebSocketModule\.setCustomClientBuilder[^\n]*\n/;

export const giveSocketsRoom = (application: string) => {
  const generated = application.replace(EARLIER, '');
  if (!generated.includes(ANCHOR)) {
    throw new Error('The generated MainApplication has no place for what roomForSockets.ts writes.');
  }
  return generated.replace(ANCHOR, ANCHOR + SOURCE);
};

/** Android runs 64 websockets at a time, and lets all others wait without a word. */
export const withRoomForSockets: ConfigPlugin = (config) =>
  withMainApplication(config, (application) => {
    application.modResults.contents = giveSocketsRoom(application.modResults.contents);
    return application;
  });
