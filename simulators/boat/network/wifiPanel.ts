/*
 * Builds the page where a phone aboard picks a Wi-Fi network, and handles the form that it posts.
 * A join that fails brings the same page back with its error on top. A join that succeeds, or
 * Done, gives a page whose script tells the surrounding window that the panel is closed.
 */
import { html, page } from '../../http/page';
import type { BoatNetwork } from './boatNetwork';
import type { PhoneAboard } from './phoneAboard';

/** The page around it puts it away. */
const CLOSE = html`<script>parent.postMessage('wifi-panel-closed', '*')</script>`;

/** Where the user of a phone picks a network. */
export const wifiPanel = (boat: BoatNetwork, phone: PhoneAboard, problem = '') => {
  // The phone's present network is no choice; when no other is left, the form holds just Done.
  const others = boat.wifis.filter(({ name }) => name !== phone.joined);
  const state = problem
    ? html`<p role="alert">${problem}</p>`
    : html`<p>This phone is on ${phone.joined ?? 'no network'}.</p>`;
  const choice = html`
<label>Network <select name="name">${others.map(({ name }) => html`<option>${name}</option>`)}</select></label>
<label>Passphrase <input name="passphrase" autocomplete="off"></label>
<button>Connect</button>`;
  return page(
    'Wi-Fi',
    html`${state}
<form method="post">${others.length > 0 ? choice : undefined}
<button class="quiet" name="done" value="yes">Done</button></form>`,
  );
};

/** What the user has sent from there. */
export const answerWifiPanel = async (boat: BoatNetwork, phone: PhoneAboard, request: Request) => {
  const sent = new URLSearchParams(await request.text());
  // Connect has no name, so `done` is sent just when that button was pressed, and then nothing is
  // joined.
  if (!sent.has('done')) {
    try {
      await phone.wifi.join({ name: sent.get('name') ?? '', passphrase: sent.get('passphrase') ?? '' });
    } catch (error) {
      return wifiPanel(boat, phone, `${error instanceof Error ? error.message : error}.`);
    }
  }
  return page('Wi-Fi', CLOSE);
};
