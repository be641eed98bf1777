/*
 * Shows the depth and the coordinates at the camera's centre while the user chooses a position.
 * The coordinates follow the store directly, whereas the depth comes later from getDepthAt, so for
 * a moment it can still be that of the previous point.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getRawMapCameraCenter } from '@/chart/camera/mapSelectors';
import { getCoordinatesUnitSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { GorlinText, type GorlinTheme, TextVariant, useGorlinTheme } from '@/design';
import { perTheme } from '@/design/theme/perTheme';
import { i18n, t } from '@/i18n/texts';
import { getSubtitleDepth, localizeCoordinatesUnit } from '@/measures/readable';
import { getDepthAt } from '../depthOfPlace';

const stylesOf = perTheme(({ gorlinChips: { UI1Default } }: GorlinTheme) =>
  StyleSheet.create({
    box: {
      flexDirection: 'row',
      justifyContent: 'space-between',
      margin: 8,
      padding: 12,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: UI1Default.strokeOn,
      backgroundColor: UI1Default.surface,
    },
    position: { alignItems: 'flex-end' },
  }),
);

/** What lies under the cross-hair. */
export const PlacesEditLocationMapOverlayBottomBarOverflow = () => {
  const styles = stylesOf(useGorlinTheme().theme);
  const center = useSelector(getRawMapCameraCenter);
  const verticalUnits = useSelector(getVerticalUnitsSetting);
  const coordinatesUnit = useSelector(getCoordinatesUnitSetting);
  // Starts at 0, the same number getDepthAt gives when the chart couldn't be asked.
  const [depth, setDepth] = useState(0);
  useEffect(() => {
    // The cleanup lowers this flag when the centre changes or the box unmounts. An answer for an
    // earlier point that arrives afterwards is then ignored instead of overwriting the newer
    // depth.
    let isCurrent = true;
    getDepthAt(center).then((found) => isCurrent && setDepth(found));
    return () => {
      isCurrent = false;
    };
  }, [center]);

  // With false as the last argument the result is taken apart as a pair, so latitude and longitude
  // get a line each.
  const [latitude, longitude] = localizeCoordinatesUnit(center, coordinatesUnit, i18n, false);
  return (
    <View style={styles.box}>
      <View>
        <GorlinText variant={TextVariant.Label1Regular}>{t('place_details_depth')}</GorlinText>
        <GorlinText variant={TextVariant.BodyMedium}>
          {getSubtitleDepth({ depth }, { verticalUnits }, i18n)}
        </GorlinText>
      </View>
      <View style={styles.position}>
        <GorlinText variant={TextVariant.BodyMedium}>{latitude}</GorlinText>
        <GorlinText variant={TextVariant.BodyMedium}>{longitude}</GorlinText>
      </View>
    </View>
  );
};
