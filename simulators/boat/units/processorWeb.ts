import { html, Markup, page } from '../../http/page';
import { get, param, put } from '../../http/routes';
import type { createPinLock } from './pinLock';
import type { createProcessorUpdate } from './processorUpdate';
import { restPort } from './restPort';

interface Processor {
  name: string;
  version: string;
}

type Lock = ReturnType<typeof createPinLock>;

/** Shows itself to whoever brings the token, which the application puts into the storage of the page. */
const settingsPage = ({ name, version }: Processor, lock: Lock, isRelayed: boolean) => {
  const token = JSON.stringify(lock.token());
  return page(
    name,
    html`<p id="locked" role="alert">Enter the PIN in the application first.</p>
<div id="settings" hidden><p>Software ${version}</p><label>Boat <input value="${name}"></label></div>
<script>${new Markup(`
  ${isRelayed ? `localStorage.setItem('token', ${token});` : ''}
  const look = () => {
    const isLetIn = localStorage.getItem('token') === ${token};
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
) => {
  const show = (isRelayed: boolean) => () => settingsPage(unit, lock, isRelayed);
  return restPort([
    get('/', show(false)),
    // No application gets a script into a page that a browser shows.
    get('/relayed', show(true)),
    put('/:file', (call) => update.take(param(call, 'file'), call.request)),
  ]);
};
