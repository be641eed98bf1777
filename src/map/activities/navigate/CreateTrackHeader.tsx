import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getLiveRouteData } from '@/content/routes/liveRoute/liveRouteData';
import { getIsRecordingEnabled } from '@/content/tracks/recording/recordingSelectors';
import { startRecordingTrack } from '@/content/tracks/recording/recordTrack';
import { getHaveCreatedTrack } from '@/content/tracks/tracksState';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import { ButtonColor, ButtonMode, GorlinButton, GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';
import { OrvaneActivityBottomSheetNavigate as ids } from '../activityTestIds';

const getHasNothingToShow = (state: RootState) =>
  !getHaveCreatedTrack(state) && !getIsRecordingEnabled(state) && getLiveRouteData(state) === null;

/** Invites those who have never recorded a track. */
export const CreateTrackHeader = () => {
  const dispatch = useAppDispatch();
  return useSelector(getHasNothingToShow) ? (
    <View style={styles.block}>
      <GorlinText variant={TextVariant.Header1}>{t('create_first_track_title')}</GorlinText>
      <GorlinText variant={TextVariant.Label1Regular}>{t('create_first_track_subtitle')}</GorlinText>
      <View style={styles.button}>
        <GorlinButton
          mode={ButtonMode.Outline}
          color={ButtonColor.Neutral}
          text={t('create_track')}
          testID={ids.CREATE_TRACK_BUTTON}
          onPress={() => dispatch(startRecordingTrack())}
        />
      </View>
    </View>
  ) : null;
};

const styles = StyleSheet.create({
  block: { width: '100%', rowGap: 8, paddingVertical: 16 },
  button: { alignItems: 'flex-end' },
});
