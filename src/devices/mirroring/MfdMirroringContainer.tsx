/*
 * Shows the mirrored screen of a unit from the first connection to the end. The hook for the unit
 * supplies the state, and each new stream in it mounts a fresh native view, which an effect then
 * opens at the unit's address. What the view reports goes back to the unit together with its
 * stream, and the new state decides between the connecting cover, the error cover and the picture
 * with its keys. Retrying is left to the parent, through onReload.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { dialog } from '@/core/dialogs/dialog';
import { useBackButton } from '@/core/navigation/useBackButton';
import { GorlinHeader, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import type { Mirroring, MirroringStream } from '@/platform/mirroring/mirroring';
import { MFDModelStreamingOnUdp } from '../device/models';
import { MfdMirroringConnectingComponent, MfdUnableToMirrorComponent } from './covers';
import type { MirroredScreen } from './mirroredUnit';
import { MfdMirroringPanel } from './panel/MfdMirroringPanel';
import { getMFDBrandFromMfd } from './panel/panelKeys';
import { useMirroredUnit } from './useMirroredUnit';

/**
 * While there is no address the connecting cover is shown and no stream is opened. The model
 * decides the protocol, the brand the keys of the panel.
 */
interface Props {
  mirroring: Mirroring;
  /** Nothing while the unit is looked for. */
  ip?: string;
  /** Of the unit that is meant, where it is known. */
  serialNumber?: string;
  brand: string;
  model: string;
  onExit: () => void;
  /** Begins anew with the same unit. */
  onReload: () => void;
}

/** Android brings its bars back for a moment when somebody swipes for them. */
const withBars = (hasBars: boolean) =>
  platform().device.os === 'android' ? { statusBarHidden: !hasBars, navigationBarHidden: !hasBars } : {};

/** The picture lies across the phone. The next attempt begins on a phone that can be turned. */
const useLandscape = (hasPicture: boolean) => {
  const navigation = useNavigation();
  useEffect(() => {
    if (hasPicture) navigation.setOptions({ orientation: 'landscape', ...withBars(false) });
  }, [hasPicture, navigation]);
  // Kept apart from the effect above so that it runs on unmount, not whenever the picture goes: a
  // picture lost for a moment doesn't turn the phone back.
  useEffect(() => () => navigation.setOptions({ orientation: 'default', ...withBars(true) }), [navigation]);
};

/** Whoever controls the unit may also give that back alone. While the phone still connects, nothing is asked. */
const askToLeave = (control: MirroredScreen['control'], leave: () => void, exitRemoteControl: () => void) => {
  // Any state but these two falls through without a dialog.
  if (control === 'authorized') {
    const buttons = [
      { text: t('exit_remote_and_mirror_mode'), onPress: leave },
      { text: t('exit_remote_control_mode'), onPress: exitRemoteControl },
      { text: t('cancel') },
    ];
    // Android counts them from the other side.
    dialog(
      t('exit_remote_and_mirror_mode'),
      platform().device.os === 'android' ? buttons.reverse() : buttons,
    );
  } else if (control === 'connected') {
    dialog(t('exit_mirror_mode'), [{ text: t('cancel') }, { text: t('yes_exit'), onPress: leave }]);
  }
};

/** The screen of a chartplotter of the operating-system family, with its keys beside it. */
export const MfdMirroringContainer = ({
  mirroring,
  ip,
  serialNumber,
  brand,
  model,
  onExit,
  onReload,
}: Props) => {
  const mirrored = useMirroredUnit(mirroring, ip, serialNumber);
  const { UI1Default } = useGorlinTheme().theme.gorlinChips;
  const { left } = useSafeAreaInsets();
  const [isExpanded, setExpanded] = useState(true);
  const view = useRef<MirroringStream>(null);
  // These defaults stand until the hook gives a unit: no control, no stream and no picture, which
  // leads to the connecting cover.
  const {
    control = 'none',
    stream,
    info,
    hasPicture = false,
    isLocked = false,
    error,
  } = mirrored?.screen ?? {};

  // An effect event sees the newest model, stream and unit without being a dependency. If the
  // effect below depended on these, a mere change of state could open a running stream again.
  const open = useEffectEvent((address: string) => {
    const { getUrlByIp, MirroringProtocol } = mirroring;
    // A model that isn't listed goes over TCP, and so does the placeholder for an unknown one.
    const protocol = MFDModelStreamingOnUdp.includes(model) ? MirroringProtocol.udp : MirroringProtocol.tcp;
    try {
      view.current?.open(getUrlByIp(address), undefined, protocol);
    } catch (thrown) {
      // What open throws at once is reported like a failure of the view itself, so both lead to
      // the same error cover. Anything thrown that is no Error is wrapped first.
      if (stream !== undefined) {
        mirrored?.unit.onFailed(stream, thrown instanceof Error ? thrown : new Error(String(thrown)));
      }
    }
  });
  // Runs after the commit that mounted the view for this stream, so the ref is filled by then. A
  // new stream changes the view's key, and the new view has to be opened again.
  useEffect(() => {
    if (ip !== undefined && stream !== undefined) open(ip);
  }, [ip, stream]);

  useLandscape(hasPicture);
  // Works without a unit as well, so the user can leave while it is still looked for.
  const leave = () => {
    mirrored?.unit.end();
    view.current?.close();
    onExit();
  };
  // For the panel and the back button, which ask first. The header and the connecting cover call
  // leave directly.
  const exit = () => askToLeave(control, leave, () => mirrored?.unit.exitRemoteControl());
  // The back button's callback never changes, so it reads the current exit from this ref. A
  // callback that kept the first exit would see control as 'none' for good and never ask.
  const newest = useRef(exit);
  useEffect(() => {
    newest.current = exit;
  });
  useBackButton(
    true,
    useCallback(() => newest.current(), []),
  );

  const { MfdMirroringView } = mirroring;
  // The checks on mirrored and info also let the panel below use both without further tests.
  const isShown = mirrored !== undefined && info !== undefined && hasPicture && !error;
  return (
    <View style={[styles.full, { backgroundColor: hasPicture ? '#161717' : UI1Default.surface }]}>
      {hasPicture ? null : <GorlinHeader title={t('mirror')} closeAction={leave} />}
      <View style={styles.row}>
        <View style={[styles.full, hasPicture && { paddingLeft: left }]}>
          {mirrored && stream !== undefined ? (
            <MfdMirroringView
              key={stream}
              ref={view}
              isDiscardTouches={control !== 'authorized'}
              onStarted={() => mirrored.unit.onStarted(stream)}
              onStopped={() => mirrored.unit.onStopped(stream)}
              onFailed={(failure) => mirrored.unit.onFailed(stream, failure)}
              style={styles.full}
            />
          ) : null}
          {error ? <MfdUnableToMirrorComponent onRetry={onReload} /> : null}
          {error || hasPicture ? null : <MfdMirroringConnectingComponent onExit={leave} />}
        </View>
        {isShown ? (
          <MfdMirroringPanel
            brand={getMFDBrandFromMfd(brand)}
            isLocked={isLocked}
            isExpanded={isExpanded}
            isTouchable={!mirroring.isNoTouch(info.capabilities)}
            caps={
              control === 'authorized'
                ? {
                    isAuthorized: true,
                    keys: info.hardwareKeys,
                    // Press and release are passed on separately, so the unit can tell how long a
                    // key is held.
                    onHardwareKeyPressed: (key) => mirrored.unit.press(key),
                    onHardwareKeyReleased: (key) => mirrored.unit.release(key),
                  }
                : { isAuthorized: false, onRemoteControl: () => mirrored.unit.requestPermission() }
            }
            onExit={exit}
            onHandlerClicked={() => setExpanded(!isExpanded)}
          />
        ) : null}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({ full: { flex: 1 }, row: { flex: 1, flexDirection: 'row' } });
