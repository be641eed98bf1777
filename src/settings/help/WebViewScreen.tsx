import { type RouteProp, useRoute } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { platform } from '@/platform';
import type { WebPage } from '@/platform/webView/webView';
import { useHeader } from '../useHeader';
import { PageCover } from './PageCover';
import { isOnPhone, pageAddress } from './pageAddress';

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

  const follow = (page: WebPage) => {
    setLoading(page.isLoading);
    if (!page.isLoading && page.title === '' && !isOnPhone(url) && reloads.current < MOST_RELOADS) {
      reloads.current += 1;
      page.reload();
    }
  };
  const { WebView } = platform();
  return (
    <View style={styles.screen}>
      {url ? (
        <WebView key={url} address={pageAddress(url)} onPage={follow} onError={() => setLoading(false)} />
      ) : null}
      {url && isLoading ? <PageCover /> : null}
    </View>
  );
};
export default WebViewScreen;

const styles = StyleSheet.create({ screen: { flex: 1 } });
