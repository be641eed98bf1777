import { html, page } from '../../http/page';
import type { BoatNetwork } from './boatNetwork';
import type { PhoneAboard } from './phoneAboard';

/** The page around it puts it away. */
const CLOSE = html`<script>parent.postMessage('wifi-panel-closed', '*')</script>`;

/** As the system of a phone lets its user pick a network: by a press on it, and its passphrase where it asks for one. */
export const wifiPanel = (boat: BoatNetwork, phone: PhoneAboard, problem = '') =>
  page(
    'Wi-Fi',
    html`
<p ${problem && html`role="alert"`}>${problem || `This phone is on ${phone.joined ?? 'no network'}.`}</p>
${boat.wifis
  .filter(({ name }) => name !== phone.joined)
  .map(
    ({ name }) => html`
<details name="networks"><summary>${name}</summary>
<form method="post">
<input type="hidden" name="name" value="${name}">
<label>Passphrase <input name="passphrase" autocomplete="off"></label>
<button>Connect</button>
</form></details>`,
  )}
<form method="post"><button class="quiet" name="done" value="yes">Done</button></form>`,
  );

/** What the user has sent from there. */
export const answerWifiPanel = async (boat: BoatNetwork, phone: PhoneAboard, request: Request) => {
  const sent = new URLSearchParams(await request.text());
  if (!sent.has('done')) {
    try {
      await phone.wifi.join({ name: sent.get('name') ?? '', passphrase: sent.get('passphrase') ?? '' });
    } catch (error) {
      return wifiPanel(boat, phone, `${error instanceof Error ? error.message : error}.`);
    }
  }
  return page('Wi-Fi', CLOSE);
};
