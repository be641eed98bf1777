import type { MapLayerStyle } from '@/chart/view/parts';
import { perTheme } from '@/design/theme/perTheme';
import type { ComposedTheme } from '@/ui/paper';

const zoomed = (...stops: number[]) => ['interpolate', ['linear'], ['zoom'], ...stops];

/** What changes while the boat moves comes with the feature, so that a frame touches the data alone. */
export const vesselStyles = perTheme(({ dark, colors, gorlinChips }: ComposedTheme) => {
  const circle = gorlinChips.BrandPrincipleTranslucentActive;
  return {
    MARKER: {
      iconImage: dark ? 'vessel_night' : 'vessel_day',
      iconIgnorePlacement: true,
      iconAllowOverlap: true,
      iconRotationAlignment: 'map',
      iconRotate: ['get', 'rotation'],
      iconSize: zoomed(10, 0.66, 16, 1),
    },
    ACCURACY: {
      circleColor: circle.surface,
      circleStrokeColor: circle.strokeOn,
      circleStrokeWidth: 1,
      circleRadius: ['get', 'radius'],
      circleOpacity: ['get', 'opacity'],
      circleStrokeOpacity: ['get', 'opacity'],
    },
    AIM_LINE_STILL: {
      lineColor: colors.universalBlue,
      lineOpacity: 0.7,
      lineJoin: 'round',
      lineCap: 'round',
      lineWidth: zoomed(9, 1, 17, 2),
    },
  } satisfies Record<string, MapLayerStyle>;
});
export type VesselStyles = ReturnType<typeof vesselStyles>;
