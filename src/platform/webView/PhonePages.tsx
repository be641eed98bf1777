import pdfViewer from '@assets/documents/pdfViewer.html';
import { applicationId } from 'expo-application';
import { Asset } from 'expo-asset';
import { useEffect, useRef, useState } from 'react';
import { Linking, Platform } from 'react-native';
import { WebView as SystemWebView } from 'react-native-webview';
import { isAboard } from '../tcp/bytes';
import { stayAboard } from '../wifi/ways';
import { wayOf } from './wayOf';
import type { WebView } from './webView';

/** Videos play only for players that say who shows them, as a frame in a browser does. The boat's devices aren't told. */
const HEADERS = { Referer: `https://${applicationId}` };

const isFile = (address: string) => address.startsWith('file:');

/** Android's web view draws no PDF documents. The page that does comes with the application. */
const usePageFor = (address: string) => {
  const needsViewer = Platform.OS === 'android' && isFile(address) && address.endsWith('.pdf');
  const [viewer, setViewer] = useState<string | null>(null);
  useEffect(() => {
    if (needsViewer) {
      Asset.fromModule(pdfViewer)
        .downloadAsync()
        .then(({ localUri }) => setViewer(localUri));
    }
  }, [needsViewer]);
  if (!needsViewer) {
    return address;
  }
  return viewer && `${viewer}#${encodeURIComponent(address)}`;
};

/** A device's page can't come before the way there is open. */
const useWayThere = (address: string) => {
  const [ready, setReady] = useState<string>();
  const isOfDevice = isAboard(address);
  useEffect(
    () => (isOfDevice ? stayAboard(address, () => setReady(address)) : undefined),
    [address, isOfDevice],
  );
  return !isOfDevice || ready === address;
};

const PhonePages: WebView = ({
  address,
  isFresh = false,
  beforeContent,
  onPage,
  onError,
  onMessage,
  mayOpen,
}) => {
  const view = useRef<SystemWebView>(null);
  const control = {
    // An iPhone wants a script to end in a value.
    run: (script: string) => view.current?.injectJavaScript(`${script};true;`),
    reload: () => view.current?.reload(),
  };
  const opensHere = (target: string) => {
    const way = wayOf(target, address);
    if (way === 'out') {
      Linking.openURL(target).catch(() => {});
    }
    return way === 'here' && (mayOpen?.(target) ?? true);
  };
  const page = usePageFor(address);
  const canCome = useWayThere(address);
  return page === null || !canCome ? null : (
    <SystemWebView
      ref={view}
      source={{ uri: page, ...(page.startsWith('https:') && { headers: HEADERS }) }}
      cacheEnabled={!isFresh}
      injectedJavaScriptBeforeContentLoaded={beforeContent && `${beforeContent};true;`}
      allowsFullscreenVideo
      // Only a document on the phone itself needs it.
      allowFileAccess={isFile(address)}
      allowFileAccessFromFileURLs={page !== address}
      // Whatever isn't named here the package opens in another application, and asks nobody.
      originWhitelist={['*']}
      onNavigationStateChange={({ url, loading, title }) =>
        onPage?.({ address: url, isLoading: loading, title, ...control })
      }
      onError={({ nativeEvent }) => onError?.(nativeEvent)}
      onMessage={onMessage && (() => onMessage())}
      onShouldStartLoadWithRequest={({ url }) => opensHere(url)}
    />
  );
};
export default PhonePages;
