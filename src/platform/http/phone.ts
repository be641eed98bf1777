import { File } from 'expo-file-system';
import { uriOf } from '../files/phone';
import { createSendHttp } from './fetchHttp';

/** On phones a form takes a file as what gives its bytes when it is sent. The types of the web don't know that. */
export const http = createSendHttp((form, { name, file: { path, ...file } }) => {
  Reflect.apply(form.append, form, [name, { ...file, bytes: () => new File(uriOf(path)).bytes() }]);
});
