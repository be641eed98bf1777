/*
 * Shows a unit of the newer platform on the phone, with keys beside the picture. The hook's
 * progress drives it: until it is connected a cover tells of the attempt or its failure, and
 * afterwards the video and the panel take over, both sending the user's input through the same
 * send. The size for the unit is fixed when the screen mounts, and only the scale follows the
 * window.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinHeader, GorlinIcons, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { MfdMirroringConnectingComponent, MfdUnableToMirrorComponent } from './covers';
import { MirroredVideo } from './MirroredVideo';
import { PanelButton } from './panel/MfdMirroringPanel';
import { useZorvikMirroring } from './useZorvikMirroring';

/** Of the keys beside the picture, in points. */
const PANEL_WIDTH = 50;

/** The screen of the managed chartplotter of the newer platform. */
const ZorvikMirroringScreen = () => {
  const { progress, retry, leave, send } = useZorvikMirroring();
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const navigation = useNavigation();
  const isConnected = progress.state === 'connected';
  // The phone is turned once connected and released when the connection ends, so the covers can be
  // seen either way up.
  useEffect(() => {
    navigation.setOptions({ orientation: isConnected ? 'landscape_left' : 'default' });
  }, [navigation, isConnected]);

  const window = useWindowDimensions();
  // The unit is told the size of a phone on its side, however this one is held now.
  const [size] = useState(() => ({
    width: Math.max(window.width, window.height) - PANEL_WIDTH,
    height: Math.min(window.width, window.height),
  }));
  // The phone's top is there, perhaps with its camera.
  const { right } = useSafeAreaInsets();
  // The inset is added to the panel, so its keys stay clear of the edge.
  const panelWidth = PANEL_WIDTH + right;
  // The picture is never enlarged. A phone of 844 by 390 gives a size of 794 by 390. On its side
  // with an inset of 47 the width leaves 747 / 794, about 0.94; upright without an inset it leaves
  // 340 / 794, about 0.43.
  const scale = Math.min(1, (window.width - panelWidth) / size.width, window.height / size.height);
  // Ends the mirroring before the screen goes. The header, the connecting cover and the panel
  // share it.
  const exit = () => {
    leave();
    navigationUtils.goBack();
  };

  if (!isConnected) {
    return (
      <View style={[styles.full, { backgroundColor: surface }]}>
        <GorlinHeader title={t('mirror')} closeAction={exit} />
        <View style={styles.full}>
          {progress.state === 'failed' ? (
            <MfdUnableToMirrorComponent onRetry={retry} />
          ) : (
            <MfdMirroringConnectingComponent onExit={exit} />
          )}
        </View>
      </View>
    );
  }
  // Gives a handler for one key, so nothing is sent while rendering.
  const press = (key: string) => () => send('hardkey', { key });
  return (
    <View style={styles.screen}>
      <View style={styles.video}>
        <MirroredVideo picture={progress.picture} size={size} scale={scale} send={send} />
      </View>
      <View style={[styles.panel, { width: panelWidth, paddingRight: right }]}>
        <PanelButton icon={GorlinIcons.Page} label={t('unit_key_home')} onPress={press('KEYCODE_HOME')} />
        <PanelButton icon={GorlinIcons.Power} label={t('unit_key_power')} onPress={press('KEYCODE_POWER')} />
        <PanelButton icon={GorlinIcons.Logout} label={t('exit')} onPress={exit} />
      </View>
    </View>
  );
};
export default ZorvikMirroringScreen;

const styles = StyleSheet.create({
  full: { flex: 1 },
  screen: { flex: 1, flexDirection: 'row', backgroundColor: '#161717' },
  video: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  panel: { alignItems: 'center', justifyContent: 'center', gap: 8 },
});
