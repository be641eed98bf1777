import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { showScreen } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getQzrDocumentationIsUpdated } from '@/core/settings/selectors';
import { updateUserSettings } from '@/core/settings/userSettingsChange';
import { getDevicesSuccess } from '../../registry/deviceActions';
import ContentDocumentationScreen from './ContentDocumentationScreen';
import DocumentationListScreen from './DocumentationListScreen';
import ManualsScreen from './ManualsScreen';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
});
afterEach(() => {
  run.end();
  vi.restoreAllMocks();
});

const device = (local_id: string, device_type_id: string, properties = {}) => ({
  _id: local_id,
  local_id,
  device_type_id,
  device_name: local_id,
  properties,
});
const helm = device('Helm', 'chartplotter-generic', { type: 'mfd', model: 'QZR' });
const processor = device('Processor', 'cpu');

it("shows each device's documents, and which it lacks", async () => {
  await showScreen(run, ContentDocumentationScreen);
  expect(screen.queryByText('No devices yet')).toBeTruthy();
  act(() => void run.store.dispatch(getDevicesSuccess([helm, processor])));
  expect(screen.getAllByText('No documentation available')).toHaveLength(2);
  const navigate = vi.spyOn(navigationUtils, 'navigate');
  for (const card of screen.getAllByText('Quick guides')) {
    fireEvent.click(card);
  }
  fireEvent.click(screen.getByText('App guides'));
  expect(navigate.mock.calls.map(([name, params]) => [name, params])).toEqual([
    ['WebViewScreen', { url: expect.stringContaining('QZR_QG'), title: 'Quick guides' }],
    ['WebViewScreen', { url: expect.stringContaining('PROCESSOR_QG'), title: 'Quick guides' }],
    ['DocumentationListScreen', undefined],
  ]);
});

it('marks the guides that are new, until they are opened', async () => {
  run.store.dispatch(
    updateUserSettings({
      qzrDocumentationIsUpdated: {
        ...getQzrDocumentationIsUpdated(run.state),
        echo: true,
      },
    }),
  );
  await showScreen(run, DocumentationListScreen);
  expect(screen.getAllByText('New version available')).toHaveLength(1);
  fireEvent.click(screen.getByText('Echo'));
  expect(screen.queryByText('New version available')).toBeNull();
});

it.each([
  ['a device with a list of its own', helm, ['QZR app guides']],
  ['another device', processor, ['Quick start guide']],
  ['no device', undefined, []],
  ['what a link made of it', 'Helm', []],
])('lists the manuals of %s', async (_case, given, rows) => {
  await showScreen(run, ManualsScreen, { params: { device: given } });
  const all = ['QZR app guides', 'Quick start guide', 'User manual', 'Installation manual'];
  expect(all.filter((text) => screen.queryByText(text))).toEqual(rows);
});
