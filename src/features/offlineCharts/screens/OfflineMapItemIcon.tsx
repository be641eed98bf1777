import { StyleSheet, View } from 'react-native';
import { OfflinePackMode } from '@/chart/engine/telvarState';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonColor,
  ButtonMode,
  GorlinCircularProgress,
  GorlinCircularProgressSize,
  GorlinIcon,
  GorlinIconButton,
  GorlinIcons,
} from '@/design';
import { t } from '@/i18n/texts';
import { pauseOfflinePacks, resumeOfflinePacks } from '../offlineMapsActions';
import type { OfflinePack } from '../offlinePack';
import { startQueuedPack } from '../offlinePacks';

/** How far an area has come, and the one thing that can be done about it now. */
export const OfflineMapItemIcon = ({ pack }: { pack: OfflinePack }) => {
  const dispatch = useAppDispatch();
  const { id, mode, queued, processing, paused, error, progress, telvarBounds } = pack;
  const start = () => dispatch(startQueuedPack(id));

  if (queued && error) {
    return (
      <GorlinCircularProgress
        progress={0}
        iconName={GorlinIcons.Retry}
        accessibilityLabel={t('retry')}
        onPress={start}
      />
    );
  }
  if (queued) {
    return (
      <GorlinIconButton
        iconName={GorlinIcons.Clock}
        mode={ButtonMode.Text}
        color={ButtonColor.UI1}
        accessibilityLabel={t('download')}
        disabled={mode === OfflinePackMode.CREATING}
        onPress={start}
      />
    );
  }
  if (!processing) {
    return (
      <View style={styles.still}>
        <GorlinIcon name={GorlinIcons.Chart} />
      </View>
    );
  }
  return paused ? (
    <GorlinCircularProgress
      progress={progress}
      iconName={GorlinIcons.Retry}
      accessibilityLabel={t('retry')}
      onPress={() => dispatch(resumeOfflinePacks(mode))}
    />
  ) : (
    <GorlinCircularProgress
      progress={telvarBounds ? progress : 0}
      loop={mode === OfflinePackMode.EXPORTING}
      iconName={GorlinIcons.Pause}
      accessibilityLabel={t('pause')}
      onPress={() => dispatch(pauseOfflinePacks(mode))}
    />
  );
};

const styles = StyleSheet.create({
  still: { width: GorlinCircularProgressSize.Small, alignItems: 'center' },
});
