import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { GorlinText, TextVariant } from '@/design';
import { useSpoken } from '@/design/notice/useSpoken';
import { t } from '@/i18n/texts';

/**
 * Whether a page could be loaded since the screen was opened: one that stands goes on without a connection. Before that
 * a browser would show an error page of its own.
 */
export const useHadConnection = () => {
  const isOnline = useSelector(getIsInternetReachable);
  const [hadConnection, setHadConnection] = useState(isOnline);
  if (isOnline && !hadConnection) {
    setHadConnection(true);
  }
  return hadConnection;
};

/** Stands where a page can't be had. */
export const PageError = () => {
  const text = t('help_and_feedback_webview_error');
  return (
    <GorlinText {...useSpoken([text])} variant={TextVariant.BodyRegular} style={styles.text}>
      {text}
    </GorlinText>
  );
};

const styles = StyleSheet.create({ text: { padding: 16 } });
