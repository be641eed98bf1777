/*
 * Drives the two transfer screens inside a simulated run of the application and checks the task
 * lists, the screen and the phone's files afterwards. Each test gets a fresh run whose cloud
 * replies through a replaceable function, so a test can lose the network and get it back midway.
 * Presses go through a helper that also waits, because the tasks change asynchronously.
 */
import { fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { settle, showScreen } from '@/account/testing/showScreen';
import { type CloudAnswer, Run } from '@/app/testing/run';
import { getDownloaderTasks } from '@/core/transfers/downloaderState';
import { getUploaderTasks } from '@/core/transfers/uploaderState';
import { lostNetwork } from '@/platform/http/lostNetwork';
import MfdSoftwareUpdateDownloadListsScreen from './MfdSoftwareUpdateDownloadListsScreen';
import MfdTarqUploadDebugListsScreen from './MfdTarqUploadDebugListsScreen';

let run: Run;
let answer: () => CloudAnswer;
beforeEach(async () => {
  answer = () => [200, 'report'];
  // The run gets a wrapper and not the function itself, so a test that assigns another answer
  // later changes what the following requests receive.
  run = await Run.start({ answer: () => answer() });
});
afterEach(() => run.end());

const button = (name: string) => screen.getByRole('button', { name });
const press = async (name: string) => {
  // Takes the first button of that name, because a list may show several. Two presses of Delete
  // therefore work through two tasks from the top.
  fireEvent.click(screen.getAllByRole('button', { name })[0]!);
  await settle(1000);
};
const isDisabled = (name: string) => button(name).getAttribute('aria-disabled') === 'true';
const addressOf = (ip: string) => `http://${ip}/cgi-bin/report.cgi?Minimise=true`;

it('fetches the reports of all chartplotters that are typed, and says which it has already', async () => {
  await showScreen(run, MfdSoftwareUpdateDownloadListsScreen);
  expect([isDisabled('Download'), screen.getByText('urls:').textContent]).toEqual([true, 'urls:']);
  // The text is split at the semicolons. The first two parts become report addresses, while the
  // unfinished third is named as no address.
  fireEvent.change(screen.getByPlaceholderText('url'), { target: { value: '10.0.0.5;10.0.0.6;10.' } });
  expect(screen.getByText(/^urls:/).textContent).toBe(
    `urls:${addressOf('10.0.0.5')}\n${addressOf('10.0.0.6')}\n10. is no address on a boat`,
  );

  fireEvent.change(screen.getByPlaceholderText('url'), { target: { value: '10.0.0.5' } });
  await press('Download');
  // The first address is listed by now, so this press adds just the second. Only one alert is
  // expected in total, which means that the first press raised none.
  fireEvent.change(screen.getByPlaceholderText('url'), { target: { value: '10.0.0.5;10.0.0.6' } });
  await press('Download');
  // The one that was listed keeps nobody else waiting.
  expect(getDownloaderTasks(run.state).map(({ url }) => url)).toEqual([
    addressOf('10.0.0.5'),
    addressOf('10.0.0.6'),
  ]);
  expect(run.phone.alerts.map(({ title }) => title)).toEqual(['error to download 10.0.0.5,10.0.0.6']);

  await run.phone.platform.files.remove('fakeTarq.tarq');
  await press('Delete');
  await press('Delete');
  expect(getDownloaderTasks(run.state)).toEqual([]);
});

it('shows how far the phone is with what it fetches', async () => {
  await showScreen(run, MfdSoftwareUpdateDownloadListsScreen);
  const download = run.phone.platform.downloads.start({
    id: 'chart',
    url: 'https://a.example/c',
    destination: 'c',
  });
  // The answer is 6 bytes long, and pausing at the first progress holds the download at 3 of them,
  // hence the 50% below.
  download.listen({ onProgress: () => void download.pause() });
  await settle(1000);
  await press('Check state');
  expect(screen.getByText(/^id:chart/).textContent).toBe(
    'id:chart, state:PAUSED percent:50% bytesWritten:3 totalBytes:6',
  );
});

it('sends a file to the storage and reads it back, and keeps what has failed', async () => {
  const path = '/external/TarqUploadTest.tarq';
  await showScreen(run, MfdTarqUploadDebugListsScreen);
  expect(screen.getByText(/under \/external and click refresh$/)).toBeTruthy();
  expect(isDisabled('Upload')).toBe(true);
  await run.phone.platform.files.writeText(path, 'report');
  await press('Refresh');

  answer = () => {
    throw lostNetwork('Nobody answers');
  };
  await press('Upload');
  // Leaves the upload time to give up. The failed task must stay listed with its error, and
  // without a verify button.
  await settle(60_000);
  expect(getUploaderTasks(run.state)).toMatchObject([{ error: {} }]);
  expect(screen.queryByRole('button', { name: 'verify' })).toBeNull();
  await press('remove');

  answer = () => [200, 'report'];
  await press('Upload');
  expect(document.body.textContent).not.toMatch(/Signature=\w/);
  await press('verify');
  expect(await run.phone.platform.files.readText(`${path}.download`)).toBe('report');
  // The first PUT is the upload that got no answer, the second the one that worked, and the GET is
  // the reading back by verify.
  const sent = run.sent.filter(({ address }) => address.includes('TarqUploadTest.tarq?'));
  expect(sent.map(({ method }) => method)).toEqual(['PUT', 'PUT', 'GET']);
});
