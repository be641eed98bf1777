import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { settle, showScreen } from '@/account/testing/showScreen';
import { Run } from '@/app/testing/run';
import { URLS } from '@/core/config';
import { setConnection } from '@/core/deviceState/connectivity';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { setScreenConfig } from '@/core/remoteFlags/remoteFlagsState';
import { setUserCountry } from '@/core/session/authActions';
import HelpAndFeedbackScreen from './HelpAndFeedbackScreen';
import HelpAndFeedbackWebScreen from './HelpAndFeedbackWebScreen';
import { pageAddress } from './pageAddress';
import WebViewScreen from './WebViewScreen';

let run: Run;
beforeEach(async () => {
  run = await Run.start();
  connect(true);
});
afterEach(() => {
  run.end();
  vi.restoreAllMocks();
});

const connect = (isInternetReachable: boolean) =>
  act(() => void run.store.dispatch(setConnection({ isInternetReachable })));

it.each([
  ['https://sea.example/a', 'https://sea.example/a'],
  ['ftp://sea.example/a.pdf', `${URLS.DOCUMENT_VIEWER}/gview?embedded=true&url=ftp://sea.example/a.pdf`],
  ['https://youtube.example/watch?list=x&v=abc-DEF_123', `${URLS.VIDEO_SITE}/embed/abc-DEF_123`],
  ['https://youtube.example/channel', 'https://youtube.example/channel'],
])('%s is shown as %s', (link, address) => {
  expect(pageAddress(link)).toBe(address);
});

const load = (title: string) => {
  const reload = vi.fn();
  const { given } = run.phone.pages;
  act(() => given?.onPage?.({ address: given.address, isLoading: false, title, reload }));
  return reload.mock.calls.length;
};

it.each([
  ['https://sea.example/a.pdf', [1, 1, 1, 0, 0]],
  ['/data/guides/chart.pdf', [0, 0, 0, 0, 0]],
  ['file:///data/guides/chart.pdf', [0, 0, 0, 0, 0]],
])('loads %s again while it comes without a title, but not for ever', async (url, reloads) => {
  await showScreen(run, WebViewScreen, { params: { url } });
  expect(reloads.map(() => load(''))).toEqual(reloads);
  expect(run.phone.pages.given?.address).toMatch(/gview.*a\.pdf$|^file:\/\/\/data\/guides\/chart\.pdf$/);
});

describe('help and feedback', () => {
  it('opens the pages for the country of the moment', async () => {
    await showScreen(run, HelpAndFeedbackScreen);
    act(() => void run.store.dispatch(setUserCountry('AU')));
    const navigate = vi.spyOn(navigationUtils, 'navigate');
    fireEvent.click(screen.getByText('Help and support'));
    await settle();
    expect(navigate.mock.lastCall).toEqual([
      'HelpAndFeedbackWebScreen',
      { url: expect.stringMatching(/\/en-au\/support$/), title: 'help_and_support' },
    ]);
  });

  it('hides the way to support when it is told to', async () => {
    await showScreen(run, HelpAndFeedbackScreen);
    expect(screen.queryByText('Contact Tovric')).toBeTruthy();
    act(() => void run.store.dispatch(setScreenConfig({ hide_contact_support: 'enabled' })));
    expect(screen.queryByText('Contact Tovric')).toBeNull();
  });

  it('says that a page can not be had before there is a connection, and keeps one that stands', async () => {
    connect(false);
    const params = { url: 'https://sea.example', title: 'terms' };
    await showScreen(run, HelpAndFeedbackWebScreen, { params });
    screen.getByRole('status');
    expect(run.phone.pages.given).toBeUndefined();
    for (const isOnline of [true, false]) {
      connect(isOnline);
      expect([run.phone.pages.given?.address, screen.queryByRole('status')]).toEqual([params.url, null]);
    }
  });

  it('covers a page until it has settled, and says when it could not be loaded', async () => {
    await showScreen(run, HelpAndFeedbackWebScreen, {
      params: { url: 'https://sea.example', title: 'terms' },
    });
    expect(screen.getByText('Terms')).toBeTruthy();
    load('Sea');
    await settle(2900);
    expect(screen.queryByRole('progressbar')).toBeTruthy();
    await settle(200);
    expect(screen.queryByRole('progressbar')).toBeNull();
    act(() => run.phone.pages.given?.onError?.('Gone'));
    expect(run.phone.alerts.at(-1)?.message).toContain('problem accessing the document');
  });
});
