import type { ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';
import { useGorlinTheme } from '@/design';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { platform } from '@/platform';
import type { WebView } from '@/platform/webView/webView';

/** Pages of the web within a screen. Most are white, whatever the user's colours: at night they are dimmed. */
export const WebPages = (props: ComponentProps<WebView>) => {
  const { WebView } = platform();
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  return (
    <View style={[styles.place, { backgroundColor: surface }]}>
      <View style={[styles.place, usePictureStyle()]}>
        <WebView {...props} />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({ place: { flex: 1 } });
