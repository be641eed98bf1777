import { appendFile } from '../http/browser';
import { sendByFetch } from '../http/fetchHttp';
import { withForms } from '../http/forms';

/** Reaches the simulators from Node, which knows no other requests than these. */
export const nodeHttp = withForms(sendByFetch, appendFile);
