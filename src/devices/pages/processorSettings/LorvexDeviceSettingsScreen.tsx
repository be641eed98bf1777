import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { dialog } from '@/core/dialogs/dialog';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { useSpoken } from '@/design/notice/useSpoken';
import { t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { WebPages } from '@/ui/web/WebPages';
import { LoadingComponent } from '../../parts/LoadingComponent';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { checkProcessorPin, getProcessorIp, getProcessorToken } from './settingsPage';

const WITHOUT_SELECTION = "document.body.style.webkitUserSelect = document.body.style.userSelect = 'none'";
/** Milliseconds after which the token is stored once more: the page clears its storage while it starts. */
const SETTLING = 100;

/** Lets the unit's page in. It runs in every page that a link there leads to, and those mustn't learn the token. */
const storingToken = (address: string, token: string) =>
  `if (location.origin === ${JSON.stringify(address)}) localStorage.setItem('token', ${JSON.stringify(token)})`;

const NoPage = () => {
  const text = t('view_and_edit_settings_webview_error');
  return (
    <GorlinText {...useSpoken([text])} variant={TextVariant.BodyRegular} style={styles.text}>
      {text}
    </GorlinText>
  );
};

/** The settings of the managed sailing processor, on the page that it serves itself. */
const LorvexDeviceSettingsScreen = () => {
  const dispatch = useAppDispatch();
  useHeader(useSelector(getManagedDevice)?.properties.model ?? '');
  const ip = useSelector(getProcessorIp);
  const token = useSelector(getProcessorToken);
  const [isLoading, setLoading] = useState(true);
  // Whoever has changed the PIN there is asked for the new one. The check renews the unit's record, but not its address.
  useEffect(
    () => () => {
      if (ip) dispatch(checkProcessorPin());
    },
    [dispatch, ip],
  );

  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const fail = () => {
    setLoading(false);
    dialog(t('view_and_edit_settings_webview_error'));
  };
  if (!ip) {
    return (
      <View style={[styles.screen, { backgroundColor: surface }]}>
        <NoPage />
      </View>
    );
  }
  const address = `http://${ip}`;
  const script = token && storingToken(address, token);
  return (
    <View style={styles.screen}>
      <WebPages
        key={address}
        address={address}
        isFresh
        beforeContent={script}
        mayOpen={(target) => target.startsWith('http://')}
        onPage={(page) => {
          setLoading(page.isLoading);
          if (script) page.run?.(`setTimeout(() => { ${script} }, ${SETTLING})`);
          if (!page.isLoading) page.run?.(WITHOUT_SELECTION);
        }}
        onError={fail}
      />
      {isLoading ? (
        <View style={[styles.cover, { backgroundColor: surface }]}>
          <LoadingComponent />
        </View>
      ) : null}
    </View>
  );
};
export default LorvexDeviceSettingsScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  text: { padding: 16 },
  cover: StyleSheet.absoluteFill,
});
