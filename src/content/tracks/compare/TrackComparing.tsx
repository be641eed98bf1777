import { Suspense, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import {
  popMapOverlayRootMode,
  resetMapOverlayScreenBuffer,
  setMapOverlayRootMode,
} from '@/chart/modes/overlayState';
import { ROOT_MODE } from '@/chart/modes/rootModes';
import type { SheetRows } from '@/chart/modes/sheetRow';
import { lazyPart } from '@/core/lazyCode';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import type { AppThunk, RootState } from '@/core/store/types';
import {
  ButtonColor,
  ButtonIconShape,
  ButtonMode,
  ButtonTextShape,
  GorlinHeader,
  GorlinIconButton,
  GorlinIcons,
  GorlinTextButton,
} from '@/design';
import { t } from '@/i18n/texts';
import { getEditPlace, reset } from '../../places/editPlaceState';
import { getSelectedTrack } from '../selectedTrack';
import { setFieldsToCompare } from '../tracksActions';
import { getCompareDatasetFields } from '../tracksState';
import type { TrackCompareVariablesParams } from './TrackCompareVariablesScreen';

export const TrackComparingTitle = () => (
  <GorlinHeader
    title={t('compare_data_sets')}
    description={useSelector(getSelectedTrack)?.name}
    useShadow={false}
    ignoreSafeArea
  />
);

const placeMode = (state: RootState) => getEditPlace(state).fromTrack?.mode;

/** Back to the track. A place that was being added to it is in the way meanwhile. */
const goBackToTrack =
  (firstMode: unknown): AppThunk =>
  (dispatch, getState) => {
    const mode = placeMode(getState());
    dispatch(reset());
    if (firstMode === mode || firstMode !== 'new') {
      dispatch(popMapOverlayRootMode());
    } else {
      dispatch(resetMapOverlayScreenBuffer());
      dispatch(setMapOverlayRootMode(ROOT_MODE.FULL_INSPECTOR));
    }
  };

export const TrackComparingBackButton = () => {
  const dispatch = useAppDispatch();
  const [firstMode] = useState(useSelector(placeMode));
  return (
    <GorlinIconButton
      iconName={GorlinIcons.ChevronLeft}
      mode={ButtonMode.Text}
      color={ButtonColor.UI1}
      accessibilityLabel={t('back')}
      onPress={() => dispatch(goBackToTrack(firstMode))}
    />
  );
};

/** The way to choose what is compared. */
export const TrackComparingEditButton = () => {
  const dispatch = useAppDispatch();
  const graphs = useSelector(getCompareDatasetFields);
  const subtitle = useSelector(getSelectedTrack)?.name;
  const open = () => {
    const params: TrackCompareVariablesParams = {
      subtitle,
      graphs,
      onSelect: (fields) => dispatch(setFieldsToCompare(fields)),
    };
    navigationUtils.navigate('TrackCompareVariablesScreen', params);
  };
  return graphs.length === 0 ? (
    <View style={styles.around}>
      <GorlinTextButton
        iconName={GorlinIcons.Edit}
        text={t('select_data_to_compare')}
        shape={ButtonTextShape.Lozenge}
        onPress={open}
      />
    </View>
  ) : (
    <View style={styles.atRight}>
      <GorlinIconButton
        iconName={GorlinIcons.Edit}
        shape={ButtonIconShape.Round}
        accessibilityLabel={t('select_data_to_compare')}
        onPress={open}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  around: { margin: 14 },
  atRight: { alignSelf: 'flex-end', marginRight: 14 },
});

const CompareDataSets = lazyPart(() => import('./CompareDataSets'));

/** Several graphs of a track at once. */
export const trackComparingSheetRows: SheetRows = {
  [ROOT_MODE.TRACKS_COMPARING]: {
    contentPadding: 0,
    customLeftIcon: <TrackComparingBackButton />,
    customTitle: <TrackComparingTitle />,
    Content: () => (
      <Suspense>
        <CompareDataSets />
      </Suspense>
    ),
    BottomBarOverflow: TrackComparingEditButton,
  },
};
