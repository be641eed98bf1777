/** The web pages through which a test signs in, as they are deployed for tests. */
const ACCOUNT_APP = 'account.tovric.example';
const STAGE_ACCOUNT_APP = `stage.${ACCOUNT_APP}`;
const LOCAL_ACCOUNT_APP = 'localhost:3000';
const SIGN_IN_PAGES = ['login.tovric.example', 'login.brivel.example'];

export const firstPage = (email: string) =>
  `https://${STAGE_ACCOUNT_APP}/index.html?email=${encodeURIComponent(email)}&authTarget=e2e`;

const click = (id: string) => `document.getElementById(${JSON.stringify(id)}).click()`;
const after = (milliseconds: number, work: string) => `setTimeout(() => { ${work} }, ${milliseconds})`;

/** What a test does on each page. Each script runs once, though its page may come again. */
export const PAGE_SCRIPTS: readonly {
  isPage: (address: string) => boolean;
  scriptFor: (password: string) => string;
}[] = [
  {
    isPage: (address) => address.includes(STAGE_ACCOUNT_APP) || address.includes(LOCAL_ACCOUNT_APP),
    scriptFor: () => after(500, click('email-submit-button')),
  },
  {
    isPage: (address) => address.includes(`${ACCOUNT_APP}/account`),
    scriptFor: () => after(500, click('action')),
  },
  {
    isPage: (address) => SIGN_IN_PAGES.some((host) => address.includes(host)),
    scriptFor: (password) =>
      after(
        1000,
        `document.getElementById('password').value = ${JSON.stringify(password)}; ${click('next')}`,
      ),
  },
];

/** The account's tokens, which the last page carries in its address. */
export const tokensIn = (address: string) => {
  if (!address.includes('e2eLoginToNativeApp')) {
    return undefined;
  }
  const [accessToken = '', refreshToken = ''] = address.split('/').slice(5);
  return { accessToken, refreshToken };
};
