import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '@/i18n/texts';
import type { Coordinates, Position } from '@/measures/geodesy';
import { readNumber } from '@/measures/readable';
import { convertSpeedToKnots, type DistanceUnit, type SpeedUnit } from '@/measures/units';
import {
  type ComposedTheme,
  PaperButtonRound,
  PaperInput,
  PaperInputTicker,
  PaperToggleItem,
  type ThemedStyles,
  withThemedStyles,
} from '@/ui/paper';
import { useTypedNumber } from '@/ui/useTypedNumber';
import { TravelSummary } from '../../travelSummary/TravelSummary';
import type { DrawnLine, DrawnRoute } from '../editRouteState';
import { MapSnapshotBox } from './MapSnapshot';

interface Props extends DrawnRoute {
  /** In the user's unit, as the field shows it. */
  convertedSpeed: number;
  speedUnit: SpeedUnit;
  verticalUnit: DistanceUnit;
  /** The router has found the route: there is no line to go back to. */
  autoRouteModeEnabled: boolean;
  isValid: boolean;
  styleURL?: string;
  handleChange: (change: DrawnRoute) => void;
  saveRoute: () => void;
  onMapPress: () => void;
  nameInputTestID?: string;
  speedInputTestID?: string;
  showRouteCheckboxTestID?: string;
  routeEditLocationBoxTestID?: string;
  saveBottomButtonTestID?: string;
}

const createStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: colors.background },
    form: { padding: 16, gap: 8 },
    panel: {
      minHeight: 115,
      justifyContent: 'center',
      paddingHorizontal: 16,
      backgroundColor: colors.background,
    },
  });

const NONE: Coordinates[] = [];

export const getRouteBounds = (line: DrawnLine): [Position, Position] => {
  const longitudes = line.geometry.coordinates.map(([longitude = 0]) => longitude);
  const latitudes = line.geometry.coordinates.map(([, latitude = 0]) => latitude);
  return [
    [Math.min(...longitudes), Math.min(...latitudes)],
    [Math.max(...longitudes), Math.max(...latitudes)],
  ];
};

/** Names a drawn route, and tells what will be stored of it. */
export const SaveRoute = withThemedStyles(createStyles)(function SaveRoute({
  theme: _theme,
  styles,
  name = '',
  speed,
  convertedSpeed,
  speedUnit,
  showInMap = false,
  geoJson,
  departureTime,
  verticalUnit,
  autoRouteModeEnabled,
  isValid,
  styleURL,
  handleChange,
  saveRoute,
  onMapPress,
  nameInputTestID,
  speedInputTestID,
  showRouteCheckboxTestID,
  routeEditLocationBoxTestID,
  saveBottomButtonTestID,
}: Props & ThemedStyles<ReturnType<typeof createStyles>>) {
  const { bottom } = useSafeAreaInsets();
  const bounds = useMemo(() => geoJson && getRouteBounds(geoJson), [geoJson]);
  const speedField = useTypedNumber({
    value: speed,
    shown: convertedSpeed ? String(convertedSpeed) : '',
    read: (text) => convertSpeedToKnots(readNumber(text), speedUnit),
    onChange: (knots) => handleChange({ speed: knots }),
  });
  return (
    <View style={styles.screen}>
      <ScrollView
        contentContainerStyle={styles.form}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
      >
        <PaperInput
          label={t('route_name_enter')}
          value={name}
          autoFocus={name === ''}
          testID={nameInputTestID}
          onChangeText={(text) => handleChange({ name: text })}
        />
        <PaperInputTicker
          label={t('route_speed_enter', { speedUnit })}
          keyboardType="numeric"
          testID={speedInputTestID}
          {...speedField}
        />
        <PaperToggleItem
          primaryIcon="eye"
          title={t('show_route_setting')}
          subtitle={t('show_route_setting_info')}
          checked={showInMap}
          testID={showRouteCheckboxTestID}
          onPress={() => handleChange({ showInMap: !showInMap })}
        />
        <TravelSummary
          departureTime={departureTime}
          speed={speed}
          waypoints={geoJson?.geometry.coordinates ?? NONE}
          verticalUnit={verticalUnit}
        />
        {bounds && !autoRouteModeEnabled ? (
          <MapSnapshotBox
            label={t('edit_route')}
            bounds={bounds}
            styleURL={styleURL}
            testID={routeEditLocationBoxTestID}
            onPress={onMapPress}
          />
        ) : null}
      </ScrollView>
      <View style={[styles.panel, { paddingBottom: bottom }]}>
        <PaperButtonRound
          inverse
          text={t('save').toUpperCase()}
          disabled={!isValid}
          testID={saveBottomButtonTestID}
          onPress={saveRoute}
        />
      </View>
    </View>
  );
});
