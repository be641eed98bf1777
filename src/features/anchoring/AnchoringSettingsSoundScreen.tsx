import { useEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { getUserSettings } from '@/core/settings/selectors';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinCard, GorlinIcons, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import type { Sound } from '@/platform/sound/sound';
import { useHeader } from '@/ui/screens/useHeader';
import { AlarmSounds, loadAlarmSound } from './alarmSounds';
import { setAlarmSound } from './anchoringSettings';

/** Milliseconds. */
const BEFORE = 200;
const PREVIEW = 5000;

/** Lets the chosen sound be heard for a moment, as loud as the phone is. */
const usePreview = (path: string) => {
  useEffect(() => {
    let sound: Sound | undefined;
    let end: ReturnType<typeof setTimeout> | undefined;
    let isGone = false;
    const begin = setTimeout(async () => {
      const loaded = await loadAlarmSound(path);
      if (isGone) {
        loaded.release();
        return;
      }
      sound = loaded;
      end = setTimeout(() => loaded.stop(), PREVIEW);
      await loaded.play().catch(() => {});
    }, BEFORE);
    return () => {
      isGone = true;
      clearTimeout(begin);
      clearTimeout(end);
      sound?.stop();
      sound?.release();
    };
  }, [path]);
};

const AnchoringSettingsSoundScreen = () => {
  useHeader(t('alarm_sound'));
  const dispatch = useAppDispatch();
  const { Background } = useGorlinTheme().theme.gorlinChips;
  const { sound } = useSelector(getUserSettings).anchorAlertSettings;
  usePreview(sound);
  return (
    <ScrollView style={{ backgroundColor: Background.surface }} contentContainerStyle={styles.list}>
      {Object.values(AlarmSounds).map(({ title, path }) => (
        <GorlinCard
          key={path}
          title={title}
          iconName={path === sound ? GorlinIcons.Success : undefined}
          onPress={() => dispatch(setAlarmSound(path))}
        />
      ))}
    </ScrollView>
  );
};
export default AnchoringSettingsSoundScreen;

const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: 640, alignSelf: 'center', padding: 16, gap: 12 },
});
