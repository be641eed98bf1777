import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import Svg, { Circle, Ellipse, Path } from 'react-native-svg';
import { BaseMapView } from '@/chart/view/BaseMapView';
import { GorlinButton, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { markColor } from '@/design/theme/markColor';
import { t } from '@/i18n/texts';
import type { Position } from '@/measures/geodesy';
import type { FoundFeature, MapRegionEvent } from '@/platform/mapRenderer/mapRenderer';
import { OrvanePlacesEditLocation as ids } from './contributionTestIds';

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
  /** Told what the chart has there too, if the map has come to rest. */
  onSave: (coordinates: Position, found: FoundFeature[]) => void;
  /** What every map adds to the chart. */
  children: ReactNode;
}

/** Chooses a position by moving a map of its own under a pin. */
export const OrvaneUtilityEditLocation = ({
  initialCoordinates,
  styleURL,
  isLoading,
  onSave,
  children,
}: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { bottom } = useSafeAreaInsets();
  const [initialCamera] = useState({ center: initialCoordinates, zoom: ZOOM });
  /** What lies under the pin, also while the map glides on: a save doesn't wait for its end. */
  const chosen = useRef<Parameters<Props['onSave']>>([initialCoordinates, []]);
  const follow = ({ geometry, properties }: MapRegionEvent) => {
    if (properties.isUserInteraction) {
      chosen.current = [geometry.coordinates, []];
    }
  };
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
          onRegionIsChanging={follow}
          onRegionDidChange={({ geometry, metadata = [] }) => {
            chosen.current = [geometry.coordinates, metadata];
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
          onPress={() => onSave(...chosen.current)}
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
