import { createSendHttp } from './fetchHttp';

/** React Native's forms read a file themselves when they are sent, which the types of the web don't know. */
export const http = createSendHttp((form, { name, file: { path, ...file } }) => {
  Reflect.apply(form.append, form, [name, { uri: path, ...file }]);
});
