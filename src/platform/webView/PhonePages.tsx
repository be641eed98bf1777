import { useRef } from 'react';
import { WebView as SystemWebView } from 'react-native-webview';
import type { WebView } from './webView';

const PhonePages: WebView = ({ address, isFresh = false, onPage, onError, onMessage, mayOpen }) => {
  const view = useRef<SystemWebView>(null);
  const control = {
    // An iPhone wants a script to end in a value.
    run: (script: string) => view.current?.injectJavaScript(`${script};true;`),
    reload: () => view.current?.reload(),
  };
  return (
    <SystemWebView
      ref={view}
      source={{ uri: address }}
      cacheEnabled={!isFresh}
      allowsFullscreenVideo
      // Only a document on the phone itself needs it.
      allowFileAccess={address.startsWith('file:')}
      onNavigationStateChange={({ url, loading, title }) =>
        onPage?.({ address: url, isLoading: loading, title, ...control })
      }
      onError={({ nativeEvent }) => onError?.(nativeEvent)}
      onMessage={onMessage && (() => onMessage())}
      onShouldStartLoadWithRequest={mayOpen && (({ url }) => mayOpen(url))}
    />
  );
};
export default PhonePages;
