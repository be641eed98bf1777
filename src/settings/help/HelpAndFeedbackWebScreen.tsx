import { type RouteProp, useRoute } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dialog } from '@/core/dialogs/dialog';
import { useGorlinTheme } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { WebPages } from '@/ui/web/WebPages';
import { PageCover } from './PageCover';
import { PageError, useHadConnection } from './PageError';

interface Params {
  url?: string;
  /** The key of a text. */
  title?: string;
}

/** Pages of the brands' web sites go on building themselves after they have loaded. */
const SETTLING = 3000;
const WITHOUT_SELECTION = "document.body.style.webkitUserSelect = document.body.style.userSelect = 'none'";

/** A page of help or of the law, within the application. */
const HelpAndFeedbackWebScreen = () => {
  const { params = {} } = useRoute<RouteProp<{ Web?: Params }, 'Web'>>();
  const { url, title = '' } = params;
  useHeader(i18n.lookUp(title));
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const [isCovered, setCovered] = useState(true);
  const [hasEnded, setEnded] = useState(false);
  useEffect(() => {
    if (!hasEnded) {
      return;
    }
    const timer = setTimeout(() => setCovered(false), SETTLING);
    return () => clearTimeout(timer);
  }, [hasEnded]);

  const [hasFailed, setFailed] = useState(false);
  const canLoad = useHadConnection() && Boolean(url) && !hasFailed;

  return (
    <View style={[styles.screen, { backgroundColor: Background.surface }]}>
      {url && canLoad ? (
        <WebPages
          address={url}
          isFresh
          onPage={({ isLoading, run }) => {
            if (!isLoading) {
              run?.(WITHOUT_SELECTION);
              setEnded(true);
            }
          }}
          onError={() => {
            setFailed(true);
            dialog(t('help_and_feedback_webview_error'));
          }}
        />
      ) : (
        <PageError />
      )}
      {canLoad && isCovered ? <PageCover /> : null}
    </View>
  );
};
export default HelpAndFeedbackWebScreen;

const styles = StyleSheet.create({ screen: { flex: 1 } });
