import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { setLocale } from '@/i18n/texts';
import { DeepLinkIntentModalState, type RequiredAction } from '../registry/managedDeviceState';
import { DeepLinkIntentModal } from './DeepLinkIntentModal';

beforeEach(() => setLocale('it'));

const { devicePaired, welcomeBack, connecting, connection_error, ...states } = DeepLinkIntentModalState;

test.each<[RequiredAction | null, string, ...string[]]>([
  [devicePaired, 'Dispositivo associato', 'Connetti: connect'],
  [welcomeBack, 'Bentornato', 'Connetti: connect'],
  [
    states.update_available,
    '2.2 è disponibile per il download 3 MB',
    'Aggiorna ora: start',
    'Più tardi: later',
  ],
  [states.all_up_to_date, '2.1 is the latest version', 'done: close'],
  [connecting, 'Connessione'],
  [states.downloading_update, 'Download', 'done: close'],
  [connection_error, 'Connessione', 'OK: close'],
  [states.checking, 'Riprova', 'done: close'],
  [states.done, 'Riprova', 'done: close'],
  [null, 'Riprova', 'done: close'],
])('the card of %s says "%s" and leads on', (state, text, ...ways) => {
  const act = vi.fn();
  const { container } = render(
    <DeepLinkIntentModal
      deepLinkIntentModalState={state}
      updateVersionInfo={{
        brand: 'Caldrin',
        model: 'QZR 9',
        version: '2.1',
        newVersion: '2.2',
        size: '3 MB',
      }}
      onConnectPress={() => act('connect')}
      onStartUpdatePress={() => act('start')}
      onUpdateLaterPress={() => act('later')}
      onCloseModalPress={() => act('close')}
    />,
  );
  expect(container.textContent).toContain(text);
  const taken = screen.queryAllByRole('button').map((button) => {
    fireEvent.click(button);
    return `${button.textContent}: ${act.mock.lastCall}`;
  });
  expect(taken).toEqual(ways);
});
