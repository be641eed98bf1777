import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Run } from '@/app/testing/run';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserQuarnData } from '@/core/rest/userTokens';
import { getIsLoggedIn } from '@/core/session/accountSelectors';
import { loginSuccess } from '@/core/session/authActions';
import { keepFocusWithin } from '@/platform/focus/browser';
import { IDA, letSignOn, sentTo, signedInAs } from '../testing/account';
import { settle, showScreen } from '../testing/showScreen';
import LoginMagicLinkWaitScreen from './link/LoginMagicLinkWaitScreen';
import QuarnLoginWaitScreen from './link/QuarnLoginWaitScreen';
import SignedOutScreen from './SignedOutScreen';
import { OrvaneSignupTestIds as testIds } from './signupParts';

let run: Run;
beforeEach(async () => {
  run = await Run.start({ answer: () => signedInAs(IDA) });
  run.phone.setOnline(true);
});
afterEach(() => run.end());

const authorize = () => vi.mocked(run.phone.platform.signOn.authorize);
const asked = () => authorize().mock.calls.map(([{ additionalParameters }]) => additionalParameters);
const next = () => screen.getByRole('button', { name: 'Next' });
const enterEmail = async (email: string) => {
  fireEvent.click(screen.getByTestId(testIds.EMAIL_INPUT));
  await settle();
  fireEvent.change(screen.getByTestId(testIds.EMAIL_INPUT_REF), { target: { value: email } });
};

describe('the ways in', () => {
  it.each([
    ['ida@example.com', 'ida@example.com'],
    [' ida@example.com ', 'ida@example.com'],
    ['ida@example', undefined],
    ['', undefined],
  ])('takes "%s" to the account service as %s, or says by Enter that it can\'t', async (typed, hint) => {
    await showScreen(run, SignedOutScreen);
    await enterEmail(typed);
    expect(next().getAttribute('aria-disabled')).toBe(hint ? null : 'true');
    fireEvent.click(next());
    fireEvent.keyDown(screen.getByTestId(testIds.EMAIL_INPUT_REF), { key: 'Enter' });
    await settle();
    expect(asked()).toEqual(hint ? [{ prompt: 'login', login_hint: hint }] : []);
    const isTold = !screen.getByText('Enter a valid email').closest('[aria-hidden="true"]');
    expect(isTold).toBe(!hint);
  });

  it('gives the address back to somebody who turned back, without a word', async () => {
    await showScreen(run, SignedOutScreen);
    await enterEmail('ida@example.com');
    fireEvent.click(next());
    await settle();
    expect(run.phone.alerts).toEqual([]);
    expect(next().getAttribute('aria-disabled')).toBeNull();
    act(() => void run.phone.pressBack());
    expect(screen.getByTestId<HTMLInputElement>(testIds.EMAIL_INPUT).value).toBe('ida@example.com');
  });

  it('stays busy after a sign-in that went well, until the signed-in screens come', async () => {
    run.phone.platform.keepFocusWithin = keepFocusWithin;
    letSignOn(run);
    await showScreen(run, SignedOutScreen);
    const facebook = screen.getByRole('button', { name: 'Continue with Facebook' });
    fireEvent.click(facebook);
    await settle();
    expect(getIsLoggedIn(run.state)).toBe(true);
    expect(screen.getByRole('progressbar')).toBeTruthy();
    expect(facebook.closest('[inert]')).toBeTruthy();
  });

  it('knows whom the phone remembers', async () => {
    run.store.dispatch(loginSuccess(IDA));
    await showScreen(run, SignedOutScreen);
    await enterEmail('');
    fireEvent.click(next());
    await settle();
    expect(asked()).toEqual([{ prompt: 'login', login_hint: 'ida@example.com' }]);
  });

  it.each([
    ['android', 0, '295px'],
    ['ios', 1, '350px'],
  ] as const)('has room on %s for each of them', async (os, appleButtons, height) => {
    run.phone.scripted.os = os;
    await showScreen(run, SignedOutScreen);
    expect(screen.queryAllByRole('button', { name: 'Sign in with Apple' })).toHaveLength(appleButtons);
    const sheets = [...document.querySelectorAll('div')].filter((box) => box.style.height === height);
    expect(sheets).toHaveLength(1);
  });
});

const callback = { action: 'verify', token: 'once', brand: 'tovric' };
it.each([
  [callback, [{ prompt: 'login', ...callback }]],
  [
    { ...callback, clientAssertion: 'proof' },
    [{ prompt: 'login', action: 'reset', client_assertion: 'proof' }],
  ],
  [{ action: 'verify', token: 'once' }, []],
])('a link from the account service with %j goes on once', async (params, expected) => {
  await showScreen(run, SignedOutScreen, { params });
  run.phone.setOnline(true);
  await settle();
  expect(asked()).toEqual(expected);
});

it('opens the pages once for somebody who presses again while a weak link is tested', async () => {
  const { network } = run.phone.platform;
  const { check } = network;
  network.check = () => new Promise((resolve) => setTimeout(() => resolve(check()), 3000));
  await showScreen(run, SignedOutScreen);
  await enterEmail('ida@example.com');
  for (let presses = 0; presses < 3; presses++) {
    fireEvent.click(next());
    await settle(1000);
  }
  await settle(3000);
  expect(asked()).toHaveLength(1);
});

it('stays busy with a link from an e-mail when the pages that sent it are closed', async () => {
  const closePages: (() => void)[] = [];
  authorize().mockImplementation(
    () => new Promise((_, reject) => closePages.push(() => reject(new Error('User cancelled flow')))),
  );
  await showScreen(run, SignedOutScreen);
  fireEvent.click(screen.getByRole('button', { name: 'Continue with Facebook' }));
  await settle();
  act(() => navigationUtils.navigate('Shown', callback));
  await settle();
  closePages[0]?.();
  await settle();
  expect(screen.queryByRole('progressbar')).toBeTruthy();
  closePages[1]?.();
  await settle();
  expect(screen.queryByRole('progressbar')).toBeNull();
});

describe("an e-mail's link", () => {
  const open = (params: object) =>
    showScreen(run, LoginMagicLinkWaitScreen, { below: 'SignedOutScreen', params });

  it('signs in at once', async () => {
    await open({ email: 'ida@example.com', token: 'once' });
    expect(getIsLoggedIn(run.state)).toBe(true);
  });

  it('that is outdated leads back to the ways in', async () => {
    run.answer = () => [401, { code: 105 }];
    await open({ email: 'ida@example.com', token: 'twice' });
    expect(run.phone.alerts[0]?.message).toContain('invalid or outdated');
    const reports = JSON.stringify(
      vi.mocked(run.phone.platform.telemetry.crashReporter.addBreadcrumb).mock.calls,
    );
    expect(reports).toContain('Vising LoginMagicLinkWaitScreen');
    expect(reports).not.toContain('twice');
    expect(navigationUtils.getCurrentRoute()).toBe('SignedOutScreen');
  });

  it("with a test's token does nothing in a user's application", async () => {
    await open({ loginToken: 'jwt' });
    expect(authorize()).not.toHaveBeenCalled();
    expect(sentTo(run, '/tokens')).toEqual([]);
  });
});

it("leads a test through the account's web pages, with each script once", async () => {
  const params = { email: 'ida+1@example.com', password: 'it\'s "fair"' };
  await showScreen(run, QuarnLoginWaitScreen, { below: 'SignedOutScreen', params });
  const { pages } = run.phone;
  const first = pages.given?.address ?? '';
  expect(first).toContain('?email=ida%2B1%40example.com&authTarget=e2e');
  const runScript = vi.fn();
  const open = (address: string, isLoading = false) =>
    act(async () => pages.given?.onPage?.({ address, isLoading, run: runScript, reload: () => {} }));
  const signInPage = 'https://login.tovric.example/authorize';
  for (const address of [first, signInPage, signInPage]) {
    await open(address, true);
    await open(address);
  }
  expect(runScript.mock.calls.flat()).toEqual([
    expect.stringContaining('email-submit-button'),
    expect.stringContaining('value = "it\'s \\"fair\\"";'),
  ]);
  await open('https://account.example/app/e2eLoginToNativeApp/access/refresh');
  await settle();
  expect(getUserQuarnData(run.state)).toEqual({ quarnAccessToken: 'access', quarnRefreshToken: 'refresh' });
});
