import { type RouteProp, useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dialogWithMessage } from '@/core/dialogs/dialog';
import { useAppDispatch } from '@/core/store/hooks';
import { platform } from '@/platform';
import type { WebPage } from '@/platform/webView/webView';
import { PaperText } from '@/ui/paper';
import { doQuarnE2ELoginFromAccountApp } from '../../testBuildSignIn';
import { firstPage, PAGE_SCRIPTS, tokensIn } from './accountPages';
import { useLeaveToSignIn } from './useLeaveToSignIn';
import { WaitHeader } from './WaitHeader';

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
        run(page.scriptFor(password));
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
