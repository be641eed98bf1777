import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Ellipse, Path } from 'react-native-svg';
import { BaseMapView } from '@/chart/view/BaseMapView';
import { GorlinButton, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';
import { t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import type { FoundFeature } from '@/platform/mapRenderer/mapRenderer';
import { OrvanePlacesEditLocation as ids } from '@/ui/testIds/places';

/** Shows a harbor with its approach. */
const ZOOM = 12;

const PIN = 56;
/** From the middle of the pin down to its point. */
const POINT = 20;

/** Points at the middle of the map. */
const Pin = () => {
  const { theme } = useGorlinTheme();
  return (
    <View style={styles.pin}>
      <Svg width={PIN} height={PIN} viewBox="0 0 56 56">
        <Ellipse cx={28} cy={48} rx={7} ry={3} fill="#000" opacity={0.3} />
        <Path
          d="M28 48C18 34 12 28 12 19A16 16 0 0 1 44 19C44 28 38 34 28 48Z"
          fill={markColor(theme, 'NegativeDefault')}
        />
        <Circle cx={28} cy={19} r={6} fill={theme.gorlinChips.UI1Default.surface} />
      </Svg>
    </View>
  );
};

interface Props {
  initialCoordinates: Position;
  styleURL?: string;
  isLoading: boolean;
  onFeatures: (found: FoundFeature[]) => void;
  onSave: (coordinates: Position) => void;
  /** What every map adds to the chart. */
  children: ReactNode;
}

/** Chooses a position by moving a map of its own under a pin. */
export const OrvaneUtilityEditLocation = ({
  initialCoordinates,
  styleURL,
  isLoading,
  onFeatures,
  onSave,
  children,
}: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { bottom } = useSafeAreaInsets();
  const [initialCamera] = useState({ center: initialCoordinates, zoom: ZOOM });
  const [coordinates, setCoordinates] = useState(initialCoordinates);
  return (
    <View style={[styles.screen, { backgroundColor: surface }]}>
      <GorlinText variant={TextVariant.BodyRegular} style={styles.banner}>
        {t('edit_location_info')}
      </GorlinText>
      <View style={styles.screen}>
        <BaseMapView
          styleURL={styleURL}
          initialCamera={initialCamera}
          geoEnabled={false}
          includeMetadataOnRegionDidChange
          onRegionDidChange={({ geometry, metadata = [] }) => {
            setCoordinates(geometry.coordinates);
            onFeatures(metadata);
          }}
        >
          {children}
        </BaseMapView>
        <Pin />
      </View>
      <View style={[styles.foot, { paddingBottom: bottom }]}>
        <GorlinButton
          text={t('save')}
          disabled={isLoading}
          containerStyle={styles.save}
          onPress={() => onSave(coordinates)}
          testID={ids.SAVE_BUTTON}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  banner: { padding: 12, textAlign: 'center' },
  pin: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    paddingBottom: 2 * POINT,
    pointerEvents: 'none',
  },
  foot: { padding: 8 },
  save: { height: 60 },
});
