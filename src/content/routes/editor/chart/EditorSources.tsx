import type { FeatureCollection } from 'geojson';
import { memo, type Ref, useMemo } from 'react';
import { useSelector } from 'react-redux';
import { AUTO_ROUTE_FEATURES, EDITABLE_ROUTE_FEATURES } from '@/chart/mapConstants';
import { getMapOverlayRootMode } from '@/chart/modes/overlayState';
import { ROOT_MODE, type RootMode } from '@/chart/modes/rootModes';
import { InRow, MapLayer, ShapeSource } from '@/chart/view/parts';
import { useGorlinTheme } from '@/design';
import { platform } from '@/platform';
import type { ShapeCommands } from '@/platform/mapRenderer/mapRenderer';
import { type RouteLegsGroup, RouteLegsGroupType } from '../../legsGroups';
import { DRAGABLE_FEATURE_LINESTRING, DRAGABLE_FEATURE_POINT, LineStringStatus } from '../../routeDrawing';
import {
  getAutoRouteLoadingState,
  getInitRoutePlaces,
  getRouteLegsGroups,
  getRoutePlaces,
  getRouteSelectedElement,
  getTempStartingPlace,
} from '../routeEditorState';
import {
  toAutoManualRouteGeojson,
  toAutoManualRouteWarningsGeoJson,
  toAutoManuaRoutelEndsPointsGeoJson,
} from '../routeGeoJson';
import { mainStyles, setToFromStyles, WARNING_SHALLOW } from './editorStyles';

const { LINESTRING, POINT } = EDITABLE_ROUTE_FEATURES;

/** Matches no feature. */
const NO_FEATURE = 'FILTER_NOT_USED';
/** Does not answer presses on the chart, so that a tap there clears the selection. */
export const SELECTED_LINE_LAYER = 'AUTO_MANUAL_ROUTE_SELECTED_LINE_FEATURE';

type Filter = unknown[];
const has = (property: string, value: unknown): Filter => ['==', ['get', property], value];
const not = (filter: Filter): Filter => ['!', filter];
const all = (...filters: Filter[]): Filter => ['all', ...filters];

const IS_LINE = has('type', LINESTRING);
const IS_FAILED = has('status', LineStringStatus.Error);
const IS_BAND = has('type', DRAGABLE_FEATURE_LINESTRING);
const IS_AUTO_BAND = all(IS_BAND, has('dragableType', RouteLegsGroupType.Auto));
const IS_OTHER_BAND = all(IS_BAND, not(has('dragableType', RouteLegsGroupType.Auto)));
const IS_DRAGGED = has('type', DRAGABLE_FEATURE_POINT);
const IS_FAILED_LINE = all(IS_FAILED, IS_LINE);

interface DragProps {
  /** The point in the user's hand is drawn there alone. */
  capturedFeatureId?: string;
  legsGroupsInEdit: RouteLegsGroup[];
}

const useRouteShape = (inEdit: RouteLegsGroup[]) => {
  const groups = useSelector(getRouteLegsGroups);
  const places = useSelector(getRoutePlaces);
  return useMemo(() => toAutoManualRouteGeojson(groups, places, inEdit), [groups, places, inEdit]);
};

/** The route that is being edited. */
const AutoManualRouteMainSource = memo(function AutoManualRouteMainSource({
  color,
  capturedFeatureId,
  legsGroupsInEdit,
}: DragProps & { color: string }) {
  const { theme } = useGorlinTheme();
  const styles = useMemo(() => mainStyles(color, theme), [color, theme]);
  const route = useRouteShape(legsGroupsInEdit);
  const lone = useSelector(getTempStartingPlace);
  const shape = useMemo(
    () => (route.features.length > 0 ? route : toAutoManuaRoutelEndsPointsGeoJson(lone)),
    [route, lone],
  );
  const selectedId = useSelector(getRouteSelectedElement)?.properties?.id ?? NO_FEATURE;
  const isSelected = has('id', selectedId);
  return (
    <ShapeSource id="AUTO_MANUAL_ROUTE_SOURCE" shape={shape}>
      <MapLayer
        id={LINESTRING}
        type="line"
        filter={all(not(isSelected), IS_LINE, not(IS_FAILED))}
        style={styles.UNSELECTED_LINE_FEATURE}
      />
      <MapLayer
        id={SELECTED_LINE_LAYER}
        type="line"
        filter={all(isSelected, IS_LINE, not(IS_FAILED))}
        style={styles.SELECTED_LINE_FEATURE}
      />
      <MapLayer
        id="AUTO_MANUAL_ROUTE_FAILED_LINE_FEATURE"
        type="line"
        filter={IS_FAILED_LINE}
        style={styles.FAILED_LINE_FEATURE}
      />
      <MapLayer
        id={POINT}
        type="symbol"
        filter={all(has('type', POINT), not(has('id', capturedFeatureId ?? NO_FEATURE)))}
        style={styles.ROUTE_POINT}
      />
      <MapLayer
        id="AUTO_MANUAL_ROUTE_SELECTED_POINT_FEATURE"
        type="circle"
        filter={all(isSelected, has('type', POINT))}
        style={styles.SELECTED_POINT_FEATURE}
      />
    </ShapeSource>
  );
});

/** A warning on each shallow stretch. */
const AutoManualRouteOverviewSource = memo(function AutoManualRouteOverviewSource() {
  const groups = useSelector(getRouteLegsGroups);
  const places = useSelector(getRoutePlaces);
  const shape = useMemo(() => toAutoManualRouteWarningsGeoJson(groups, places), [groups, places]);
  return (
    <ShapeSource id="AUTO_MANUAL_ROUTE_WARNING_CALLOUTS_SOURCE" shape={shape}>
      <MapLayer id={AUTO_ROUTE_FEATURES.WARNING_SHALLOW} type="symbol" style={WARNING_SHALLOW} />
    </ShapeSource>
  );
});

/** On iPhones the lines go while the router looks for new ones. */
const useAreLinesVisible = () => {
  const isLoading = useSelector(getAutoRouteLoadingState);
  return !isLoading || platform().device.os === 'android';
};

/** The same route in grey, while its points are being chosen. */
const AutoManualRouteSetToFromSource = memo(function AutoManualRouteSetToFromSource({
  color,
  capturedFeatureId,
  legsGroupsInEdit,
}: DragProps & { color: string }) {
  const isVisible = useAreLinesVisible();
  const styles = useMemo(() => setToFromStyles(color, isVisible), [color, isVisible]);
  const route = useRouteShape(legsGroupsInEdit);
  const { start, destination } = useSelector(getInitRoutePlaces);
  const shape = useMemo(() => {
    if (route.features.length > 0) {
      return route;
    }
    return toAutoManuaRoutelEndsPointsGeoJson(start, start ? undefined : destination);
  }, [route, start, destination]);
  return shape.features.length > 0 ? (
    <ShapeSource id="AUTO_MANUAL_ROUTE_SOURCE" shape={shape}>
      <MapLayer id={LINESTRING} type="line" filter={IS_LINE} style={styles.PASSIVE_LINE_FEATURE} />
      <MapLayer
        id={POINT}
        type="symbol"
        filter={all(has('type', POINT), not(has('id', capturedFeatureId ?? NO_FEATURE)))}
        style={styles.ROUTE_POINT}
      />
    </ShapeSource>
  ) : null;
});

const EDITOR_MODES: RootMode[] = [ROOT_MODE.ROUTE_EDITOR, ROOT_MODE.ROUTE_SET_TO_FROM_WEATHER_OVERLAY];
const CHOICE_MODES: RootMode[] = [ROOT_MODE.ROUTE_SET_TO_FROM, ROOT_MODE.ROUTE_CHOOSE_SELECTION];

/** Follows the finger in a source of its own: a route of thousands of points stays as it is meanwhile. */
const DragSource = memo(function DragSource({
  ref,
  color,
  preview,
  isEditing,
}: {
  ref: Ref<ShapeCommands>;
  color: string;
  preview: FeatureCollection;
  isEditing: boolean;
}) {
  const { theme } = useGorlinTheme();
  const isVisible = useAreLinesVisible();
  const styles = useMemo(
    () => ({ ...mainStyles(color, theme), ...(!isEditing && setToFromStyles(color, isVisible)) }),
    [color, theme, isEditing, isVisible],
  );
  return (
    <ShapeSource ref={ref} id="AUTO_MANUAL_ROUTE_DRAG_SOURCE" shape={preview}>
      <InRow row="draggedLegs">
        <MapLayer
          id="AUTO_MANUAL_ROUTE_DRAGABLE_AUTO_LINESTRING"
          type="line"
          filter={IS_AUTO_BAND}
          style={styles.ROUTE_DRAGABLE_AUTO_LINESTRING}
        />
        <MapLayer
          id="AUTO_MANUAL_ROUTE_DRAGABLE_MANUAL_LINESTRING"
          type="line"
          filter={IS_OTHER_BAND}
          style={styles.ROUTE_DRAGABLE_MANUAL_LINESTRING}
        />
      </InRow>
      <MapLayer
        id="AUTO_MANUAL_ROUTE_DRAGGABLE_POINT"
        type="symbol"
        filter={IS_DRAGGED}
        style={styles.DRAGGABLE_POINT}
      />
      <MapLayer
        id="AUTO_MANUAL_ROUTE_SELECTED_DRAGGABLE_POINT"
        type="circle"
        filter={IS_DRAGGED}
        style={styles.SELECTED_POINT_FEATURE}
      />
    </ShapeSource>
  );
});

interface Props extends DragProps {
  color: string;
  preview: FeatureCollection;
  previewRef: Ref<ShapeCommands>;
}

/** The route editor's own layers, above all others. Of the two ways to draw the route only one is ever there. */
export const EditorSources = ({ color, preview, previewRef, ...drag }: Props) => {
  const mode = useSelector(getMapOverlayRootMode);
  const isEditing = EDITOR_MODES.includes(mode);
  if (!isEditing && !CHOICE_MODES.includes(mode)) {
    return null;
  }
  return (
    <>
      <InRow row="editedRoute">
        {isEditing ? (
          <AutoManualRouteMainSource key="route" color={color} {...drag} />
        ) : (
          <AutoManualRouteSetToFromSource key="route" color={color} {...drag} />
        )}
      </InRow>
      <InRow row="editedRouteWarnings">{isEditing ? <AutoManualRouteOverviewSource /> : null}</InRow>
      {preview.features.length > 0 ? (
        <DragSource ref={previewRef} color={color} preview={preview} isEditing={isEditing} />
      ) : null}
    </>
  );
};
