/*
 * Shows one downloaded area on a map of its own, with a menu to rename or delete it. The layout of
 * the view gives a surface, from which cameraFor derives a camera that puts the area where the
 * selection frame had it. The map is mounted only when that camera exists.
 */
import { useNavigation } from '@react-navigation/native';
import { type ReactNode, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { ShownCamera } from '@/chart/camera/camera';
import { type Bounds, getCenter } from '@/chart/camera/viewport';
import { getTelvarStyleURL } from '@/chart/engine/chartStyle';
import { BaseMapView } from '@/chart/view/BaseMapView';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinIcons } from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import { deleteOfflinePack, renameOfflinePack } from '../offlineMapsActions';
import { getPackProcessTypeString, OFFLINE_CHARTS, type OfflinePack } from '../offlinePack';
import { calculateZoomLevel, getInitialBounds, normalizeLongitude, type Surface } from '../selectionFrame';
import { BottomSheetScreen } from './BottomSheetScreen';
import { ContextMenu } from './ContextMenu';
import { OfflineMapsInspectorIds } from './testIds';
import { useSurface } from './useSurface';

/** Shows the area where it was framed. */
const cameraFor = (area: Bounds, surface: Surface): ShownCamera => {
  // These bounds are wider than the area, as they include the margins around the frame. So an area
  // can reach past the date line here without crossing it itself: from -179.5 to -161.5, on an
  // upright phone 390 points wide, the west becomes about -180.3.
  const bounds = getInitialBounds(area, surface);
  // The centre may lie below -180 as well, which is why the iPhone's branch normalizes it: -190
  // becomes 170.
  const [longitude, latitude] = getCenter(bounds);
  // An iPhone's map can't be fitted to bounds that go over the date line.
  return platform().device.os === 'ios' && bounds.some(([side]) => side < -180)
    ? { center: [normalizeLongitude(longitude), latitude], zoom: calculateZoomLevel(bounds, surface) }
    : { bounds };
};

/**
 * The margins are already part of the camera's bounds, so padding or insets would count them
 * twice. `as const` makes this tuple readonly; the spreads below hand out mutable copies.
 */
const FREE = [0, 0, 0, 0] as const;

/** One area on a chart of its own. `children` are drawn on it. */
export const OfflineMapsInspector = ({ pack, children }: { pack: OfflinePack; children: ReactNode }) => {
  const dispatch = useAppDispatch();
  const { goBack } = useNavigation();
  const { surface, onLayout } = useSurface();
  const styleURL = useSelector(getTelvarStyleURL);
  const { id, title, bounds } = pack;
  // Undefined until the view is laid out. The camera object stays the same over renders until the
  // bounds or the surface change, as they do when the device is turned.
  const camera = useMemo(() => surface && cameraFor(bounds, surface), [bounds, surface]);
  const items = [
    {
      title: t('routing_editor_rename'),
      iconName: GorlinIcons.Edit,
      onPress: () => dispatch(renameOfflinePack(pack)),
    },
    { title: t('delete'), iconName: GorlinIcons.Delete, onPress: () => dispatch(deleteOfflinePack(id)) },
  ];

  return (
    <BottomSheetScreen
      header={{
        title,
        description: getPackProcessTypeString(pack),
        backAction: goBack,
        extraActions: <ContextMenu items={items} />,
      }}
    >
      <View style={styles.fill} onLayout={onLayout}>
        {camera ? (
          <BaseMapView
            geoEnabled={false}
            rotateEnabled={false}
            camera={camera}
            padding={[...FREE]}
            contentInset={[...FREE]}
            maxZoomLevel={OFFLINE_CHARTS.MAX_ZOOM_LEVEL}
            styleURL={styleURL}
            testID={OfflineMapsInspectorIds.MAP_BOX}
          >
            {children}
          </BaseMapView>
        ) : null}
      </View>
    </BottomSheetScreen>
  );
};

/**
 * Without `fill` the empty view would have no height, and useSurface ignores a layout of zero, so
 * the map would never appear.
 */
const styles = StyleSheet.create({ fill: { flex: 1 } });
