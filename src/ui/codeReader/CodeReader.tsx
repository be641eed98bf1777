import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { openAppSettings } from '@/core/systemLinks/systemLinks';
import { ButtonTextShape, GorlinText, GorlinTextArea, GorlinTextButton } from '@/design';
import { t } from '@/i18n/texts';
import { type Platform, platform } from '@/platform';

interface Props {
  /** It reads one code, and then nothing more until it gets another number. */
  round: number;
  onRead: (text: string) => void;
}

/** Where there is no camera, the text of the code can be typed or pasted. */
const TypedCode = ({ onRead }: Pick<Props, 'onRead'>) => {
  const [text, setText] = useState('');
  return (
    <View style={styles.room}>
      <GorlinTextArea title={t('text_of_qr_code')} value={text} onChangeText={setText} />
      <GorlinTextButton
        text={t('ok')}
        shape={ButtonTextShape.Lozenge}
        disabled={!text.trim()}
        onPress={() => onRead(text.trim())}
      />
    </View>
  );
};

const CameraCode = ({ Camera, ...props }: Props & { Camera: NonNullable<Platform['CodeReader']> }) => {
  const [isRefused, setIsRefused] = useState(false);
  // Whoever comes back may have allowed it in the settings.
  useEffect(
    () =>
      platform().appState.subscribe(async (isActive) => {
        if (isActive && (await platform().permissions.status('camera')) === 'granted') setIsRefused(false);
      }),
    [],
  );

  return isRefused ? (
    <View style={styles.room}>
      <GorlinText>{t('grant_camera_access_description_denied')}</GorlinText>
      <GorlinTextButton text={t('open_settings')} shape={ButtonTextShape.Lozenge} onPress={openAppSettings} />
    </View>
  ) : (
    <>
      <Camera {...props} onRefused={() => setIsRefused(true)} />
      <View style={styles.aim}>
        <View style={styles.marker} />
      </View>
    </>
  );
};

/** Reads a QR code, in the place that it is given. */
export const CodeReader = (props: Props) => {
  const { CodeReader: Camera, device } = platform();
  return Camera && !device.isEmulator ? (
    <CameraCode {...props} Camera={Camera} />
  ) : (
    <TypedCode onRead={props.onRead} />
  );
};

const styles = StyleSheet.create({
  room: { flex: 1, justifyContent: 'center', gap: 16, padding: 16 },
  aim: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  // Seen on every picture, a bright or a dark one.
  marker: {
    height: '75%',
    aspectRatio: 1,
    borderWidth: 3,
    borderRadius: 12,
    borderColor: '#ffffff',
    boxShadow: '0 0 0 1px #00000080, inset 0 0 0 1px #00000080',
  },
});
