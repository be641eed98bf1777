/*
 * Serves the web side of a sailing processor: its settings page, its log files and the place where
 * new software is put. The page carries a small script that compares the token it holds with that
 * of the lock ten times a second, and shows either the settings or the request for a PIN.
 */
import { html, Markup, page } from '../../http/page';
import { get, param, put } from '../../http/routes';
import type { createPinLock } from './pinLock';
import type { createProcessorLogs } from './processorLogs';
import type { createProcessorUpdate } from './processorUpdate';
import { restPort } from './restPort';

interface Processor {
  name: string;
  version: string;
}

type Lock = ReturnType<typeof createPinLock>;

/** Shows itself to whoever brings the token, which the application puts into the storage of the page. */
const settingsPage = ({ name, version }: Processor, lock: Lock, isInBrowser: boolean) => {
  // As JSON the token is a quoted string, ready to stand in the script.
  const token = JSON.stringify(lock.token());
  return page(
    name,
    html`<p id="locked" role="alert">Enter the PIN in the application first.</p>
<div id="settings" hidden><p>Software ${version}</p><label>Boat <input value="${name}"></label></div>
<script>${new Markup(`
  const held = () => ${isInBrowser ? token : "localStorage.getItem('token')"};
  const look = () => {
    const isLetIn = held() === ${token};
    locked.hidden = isLetIn;
    settings.hidden = !isLetIn;
  };
  look();
  setInterval(look, 100);
`)}</script>`,
  );
};

/** What a sailing processor serves beside its commands. */
export const processorWeb = (
  unit: Processor,
  lock: Lock,
  update: ReturnType<typeof createProcessorUpdate>,
  logs: ReturnType<typeof createProcessorLogs>,
) => {
  // For a browser the script holds the token from the start and does not look into localStorage.
  return restPort([
    get('/', ({ request }) => settingsPage(unit, lock, request.headers.get('x-shown-in') === 'browser')),
    ...logs.routes,
    put('/:file', (call) => update.take(param(call, 'file'), call.request)),
  ]);
};
