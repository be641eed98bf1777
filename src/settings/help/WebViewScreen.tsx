import { type RouteProp, useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGorlinTheme } from '@/design';
import { useFileAddress } from '@/platform/files/useFileAddress';
import type { WebPage } from '@/platform/webView/webView';
import { useHeader } from '@/ui/screens/useHeader';
import { WebPages } from '@/ui/web/WebPages';
import { PageCover } from './PageCover';
import { PageError, useHadConnection } from './PageError';
import { pageAddress, pathOnPhone } from './pageAddress';

interface Params {
  url?: string;
  title?: string;
}

/** The document viewer often answers with an empty page at first. At sea, each attempt costs. */
const MOST_RELOADS = 3;

/** Any page, document or video of the web, within the application. */
const WebViewScreen = () => {
  const { params = {} } = useRoute<RouteProp<{ Web?: Params }, 'Web'>>();
  const { url = '', title = url } = params;
  useHeader(title);
  const [isLoading, setLoading] = useState(true);
  const reloads = useRef(0);
  const path = pathOnPhone(url);
  const file = useFileAddress(path);
  const address = path ? file : pageAddress(url);

  const follow = (page: WebPage) => {
    setLoading(page.isLoading);
    if (!page.isLoading && page.title === '' && !path && reloads.current < MOST_RELOADS) {
      reloads.current += 1;
      page.reload();
    }
  };
  const { Background } = useGorlinTheme().theme.gorlinChips;
  if (!useHadConnection() && !path) {
    return (
      <View style={[styles.screen, { backgroundColor: Background.surface }]}>
        <PageError />
      </View>
    );
  }
  return (
    <View style={styles.screen}>
      {address ? (
        <WebPages key={url} address={address} onPage={follow} onError={() => setLoading(false)} />
      ) : null}
      {url && isLoading ? <PageCover /> : null}
    </View>
  );
};
export default WebViewScreen;

const styles = StyleSheet.create({ screen: { flex: 1 } });
