import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { BOTTOM_SHEET_WIDTH, isWideScreen } from '@/chart/modes/layout';
import { getMapOverlayActivity } from '@/chart/modes/overlayState';
import { ACTIVITY } from '@/chart/modes/rootModes';
import { haveSelection } from '@/chart/selection/selectionSelectors';
import { getIsLandscape, getIsTablet } from '@/core/deviceState/screen';
import {
  getIsMoving,
  getLocation,
  getLocationHeading,
  getLocationSpeed,
} from '@/core/location/locationState';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getSpeedUnit } from '@/core/settings/selectors';
import type { RootState } from '@/core/store/types';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  type GorlinTheme,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import { getConvertedSpeed } from '@/measures/units';
import { OrvaneMapSearchBar } from './mapTestIds';

const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    wrapper: {
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      marginHorizontal: 8,
      borderRadius: 8,
      borderColor: UI1Default.strokeOn,
      backgroundColor: UI1Default.surface,
    },
    wrapperLandscape: { maxWidth: BOTTOM_SHEET_WIDTH },
    tabletSelectedWrapper: { flexDirection: 'row-reverse', borderColor: 'transparent' },
    indicatorGroup: { flex: 1, flexDirection: 'row', marginLeft: 26 },
    touchableSearchArea: { flex: 1, height: 44, justifyContent: 'center' },
    placeholder: { paddingLeft: 16 },
  }),
);

const openSearch = () => navigationUtils.navigate('SearchMainScreen');

const SearchButton = () => (
  <GorlinIconButton
    mode={ButtonMode.Text}
    color={ButtonColor.UI1}
    iconName={GorlinIcons.Search}
    accessibilityLabel={t('search')}
    testID={OrvaneMapSearchBar.SECONDARY_BUTTON}
    onPress={openSearch}
  />
);

const SpeedBar = () => {
  const styles = stylesOf(useGorlinTheme().theme);
  const isKnown = useSelector((state: RootState) => getLocation(state) !== null);
  const speed = useSelector(getLocationSpeed);
  const heading = useSelector(getLocationHeading);
  const unit = useSelector(getSpeedUnit);
  return (
    <View style={styles.wrapper}>
      <View style={styles.indicatorGroup}>
        <GorlinText variant={TextVariant.BodyMedium}>
          {`${isKnown ? getConvertedSpeed(speed, unit) : '--'} ${t(unit)}`}
        </GorlinText>
      </View>
      <View style={styles.indicatorGroup}>
        <GorlinText variant={TextVariant.BodyMedium}>{`${Math.round(heading)}°`}</GorlinText>
      </View>
      <SearchButton />
    </View>
  );
};

const SearchBar = ({ isSelected }: { isSelected: boolean }) => {
  const styles = stylesOf(useGorlinTheme().theme);
  const isLandscape = useSelector(getIsLandscape);
  const isTablet = useSelector(getIsTablet);
  return (
    <View
      style={[
        styles.wrapper,
        isSelected && isLandscape && isWideScreen() && styles.tabletSelectedWrapper,
        isLandscape && isTablet && styles.wrapperLandscape,
      ]}
    >
      <TouchSurface
        style={styles.touchableSearchArea}
        testID={OrvaneMapSearchBar.SEARCH_BUTTON}
        onPress={openSearch}
      >
        <GorlinText variant={TextVariant.Label1Regular} style={styles.placeholder}>
          {t('search_in_orvane')}
        </GorlinText>
      </TouchSurface>
      <SearchButton />
    </View>
  );
};

/** The way to the search; under way, how fast the boat goes and where to. */
export const OrvaneMapOverlayDynamicSearchbar = () => {
  const isSelected = useSelector(haveSelection);
  const isMoving = useSelector(getIsMoving);
  const isNavigating = useSelector(getMapOverlayActivity) === ACTIVITY.NAVIGATE;
  return !isSelected && (isMoving || isNavigating) ? <SpeedBar /> : <SearchBar isSelected={isSelected} />;
};
