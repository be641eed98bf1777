import { useRef } from 'react';
import { WebView as SystemWebView } from 'react-native-webview';
import type { WebView } from './webView';

const PhonePages: WebView = ({ address, onPage, onError }) => {
  const view = useRef<SystemWebView>(null);
  // An iPhone wants a script to end in a value.
  const run = (script: string) => view.current?.injectJavaScript(`${script};true;`);
  return (
    <SystemWebView
      ref={view}
      source={{ uri: address }}
      onNavigationStateChange={({ url, loading }) => onPage({ address: url, isLoading: loading, run })}
      onError={({ nativeEvent }) => onError(nativeEvent)}
    />
  );
};
export default PhonePages;
