import { type RouteProp, useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { useAppDispatch } from '@/core/store/hooks';
import { platform } from '@/platform';
import type { WebPage } from '@/platform/webView/webView';
import { PaperText } from '@/ui/paper';
import { doQuarnE2ELoginFromAccountApp } from '../../loginLink';
import { useLeaveToSignIn, WaitHeader } from './WaitHeader';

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
const PAGE_SCRIPTS: readonly {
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
const tokensIn = (address: string) => {
  if (!address.includes('e2eLoginToNativeApp')) {
    return undefined;
  }
  const [accessToken = '', refreshToken = ''] = address.split('/').slice(5);
  return { accessToken, refreshToken };
};

interface Params {
  email?: string;
  password?: string;
}

const PROCESSING = 'Processing...';

/** Signs an automated test in through the account's web pages: it can't use the system's browser. */
const QuarnLoginWaitScreen = () => {
  const { params = {} } = useRoute<RouteProp<{ Wait?: Params }, 'Wait'>>();
  const { email, password } = params;
  const dispatch = useAppDispatch();
  const leave = useLeaveToSignIn();
  const done = useRef(new Set<unknown>());
  const [isInProgress, setIsInProgress] = useState(true);
  if (!email || !password) {
    return null;
  }

  const follow = ({ address, isLoading, run }: WebPage) => {
    if (isLoading || !isInProgress) {
      return;
    }
    for (const page of PAGE_SCRIPTS) {
      if (page.isPage(address) && !done.current.has(page)) {
        done.current.add(page);
        run?.(page.scriptFor(password));
      }
    }
    const tokens = tokensIn(address);
    if (tokens) {
      setIsInProgress(false);
      dispatch(doQuarnE2ELoginFromAccountApp(password, email, tokens.accessToken, tokens.refreshToken));
    }
  };
  const { WebView } = platform();
  return (
    <View style={styles.screen}>
      <WaitHeader onClose={leave} />
      {isInProgress ? (
        <WebView
          address={firstPage(email)}
          onPage={follow}
          onError={(error) => dialogWithMessage('WebView error', JSON.stringify(error))}
        />
      ) : (
        <PaperText>{PROCESSING}</PaperText>
      )}
    </View>
  );
};
export default QuarnLoginWaitScreen;

const styles = StyleSheet.create({ screen: { flex: 1 } });
