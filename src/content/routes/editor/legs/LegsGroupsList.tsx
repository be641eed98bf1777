import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { HomeHarbor } from '@/core/session/user';
import { t } from '@/i18n/texts';
import type { CoordinatesMode } from '@/measures/coordinates';
import type { DistanceUnit } from '@/measures/units';
import { type RouteLegsGroup, RouteLegsGroupType } from '../../legsGroups';
import type { RoutePlace } from '../../route';
import { RoutePointPositionStatus } from '../../routeDrawing';
import type { RoutePlaces } from '../../routePoints';
import type { RouteElement } from '../routeEditorState';
import { toPointElement } from '../routeGeoJson';
import { Hint } from './Hint';
import {
  BottomSheetRoutePointRowActions,
  LegsGroupErrorRow,
  type OnModifyGroup,
  type OnModifyPlace,
  RoutesEditorMapOverlayBottomSheetLegsGroup,
} from './LegRows';
import type { LegsPart } from './legsInView';
import { BottomSheetRoutePointRow } from './PointRow';
import { getDefaultRoutePlaceTitle, type PositionStatus, variantOf } from './pointTitles';
import { ROW_HEIGHT, RowType } from './rowLayout';

export const isSelectedElement = (feature: RouteElement | undefined, id: string | undefined) =>
  feature !== undefined && feature.properties?.id === id;

interface Props {
  routeLegsGroups: readonly RouteLegsGroup[];
  /** Which of them are drawn. */
  parts: readonly LegsPart[];
  routePlaces: RoutePlaces;
  /** Who has saved none yet is told what a leg can become. */
  routesSavedCount?: number;
  coordinatesUnit: CoordinatesMode;
  verticalUnit: DistanceUnit;
  location?: { longitude: number; latitude: number } | null;
  homeHarbor?: HomeHarbor;
  selectedRouteFeature?: RouteElement;
  loading?: boolean;
  suppressModifying?: boolean;
  /** The points alone, to read. */
  isSummaryViewOnly?: boolean;
  /** When the user last tried to save a route with failed legs. */
  lastTimeRouteErrorSeen?: number;
  onModifyRouteLegsGroup?: OnModifyGroup;
  onModifyRoutePlace?: OnModifyPlace;
  onSelectRoutePoint?: (feature: RouteElement) => void;
  onClearRouteSelection?: () => void;
  /** Where the block of a group begins, and how high it is. */
  onUpdateMapPosition?: (index: number, offset: number, height: number) => void;
  onFocusLeg?: (groupId: string) => void;
  onScrollContainerToLeg?: (index: number) => void;
}

const { Start, InBetween, End } = RoutePointPositionStatus;
const nothing = () => {};

/** The same function at each drawing, so that rows which show the same as before aren't drawn anew. */
const useLasting = <Args extends unknown[]>(call: (...args: Args) => void) => {
  const latest = useRef(call);
  useLayoutEffect(() => {
    latest.current = call;
  });
  return useCallback((...args: Args) => latest.current(...args), []);
};

/** A route from top to bottom: its points, and between them its legs. */
export const LegsGroupsList = ({
  routeLegsGroups: groups,
  parts,
  routePlaces,
  routesSavedCount = 0,
  coordinatesUnit,
  verticalUnit,
  location,
  homeHarbor,
  selectedRouteFeature: selected,
  loading = false,
  suppressModifying = false,
  isSummaryViewOnly = false,
  lastTimeRouteErrorSeen,
  onModifyRouteLegsGroup = nothing,
  onModifyRoutePlace = nothing,
  onSelectRoutePoint = nothing,
  onClearRouteSelection = nothing,
  onUpdateMapPosition = nothing,
  onFocusLeg = nothing,
  onScrollContainerToLeg = nothing,
}: Props) => {
  const [isHintShown, setIsHintShown] = useState(routesSavedCount === 0 && !isSummaryViewOnly);
  const isFixed = suppressModifying || isSummaryViewOnly;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each try to save leads to the first failed leg once
  useEffect(() => {
    if (lastTimeRouteErrorSeen) {
      onClearRouteSelection();
      onScrollContainerToLeg(groups.findIndex(({ type }) => type === RouteLegsGroupType.AutoError));
    }
  }, [lastTimeRouteErrorSeen]);

  const selectPlace = useLasting((place: RoutePlace, status: PositionStatus) => {
    if (isSelectedElement(selected, place._id)) {
      onClearRouteSelection();
    } else {
      onSelectRoutePoint(toPointElement(place, status));
    }
  });
  const modifyGroup: OnModifyGroup = useLasting((...change) => {
    setIsHintShown(false);
    onModifyRouteLegsGroup(...change);
  });
  const isChosen = (id: string | undefined) => id !== undefined && isSelectedElement(selected, id);

  const pointRow = (
    place: RoutePlace | undefined,
    status: PositionStatus,
    position: number,
    row: {
      highlighted: boolean;
      isSelected: boolean;
    },
  ) => (
    <BottomSheetRoutePointRow
      {...row}
      pointStatus={status}
      routePlace={place}
      position={position}
      coordinatesUnit={coordinatesUnit}
      location={location}
      homeHarbor={homeHarbor}
      suppressModifying={isFixed}
      isSummaryViewOnly={isSummaryViewOnly}
      onSelectPlace={selectPlace}
    />
  );

  const block = (group: RouteLegsGroup, index: number) => {
    const start = routePlaces[group.routePlacesIds.at(0) ?? ''];
    const end = routePlaces[group.routePlacesIds.at(-1) ?? ''];
    const isFirst = index === 0;
    const isLast = index === groups.length - 1;
    const isFailed = group.type === RouteLegsGroupType.AutoError;
    const isGroupChosen = isChosen(group.groupId);
    const hasActions = !isFixed && (isChosen(start?._id) || isFailed);
    return (
      <View
        key={group.groupId}
        onLayout={({ nativeEvent: { layout } }) =>
          onUpdateMapPosition(index, layout.y + 1.1 * ROW_HEIGHT, layout.height)
        }
        onFocus={() => onFocusLeg(group.groupId)}
      >
        {isFirst ? (
          <View style={styles.first}>
            {pointRow(start, Start, 1, {
              highlighted: isChosen(start?._id) || isGroupChosen,
              isSelected: isChosen(start?._id),
            })}
            <Hint
              // A leg that has failed tells it itself.
              isVisible={isHintShown && !isFailed}
              description={t(
                group.type === RouteLegsGroupType.Manual
                  ? 'routing_editor_autoroute_leg_tap'
                  : 'routing_editor_simplify_leg_tap',
              )}
              marginTop={0}
              containerStyle={styles.hint}
              arrowLeftPosition={54}
              onClose={() => setIsHintShown(false)}
            />
          </View>
        ) : null}
        {isFailed ? (
          <LegsGroupErrorRow
            rowType={RowType.List}
            routePointName={getDefaultRoutePlaceTitle(index + 1, variantOf(isFirst ? Start : InBetween))}
          />
        ) : null}
        {hasActions ? (
          <BottomSheetRoutePointRowActions
            routePlace={start}
            routeLegsGroup={group}
            isFailedLeg={isFailed}
            onModifyRouteLegsGroup={modifyGroup}
            onModifyRoutePlace={onModifyRoutePlace}
          />
        ) : null}
        {hasActions || isFailed ? null : (
          <RoutesEditorMapOverlayBottomSheetLegsGroup
            routeLegsGroup={group}
            rowType={RowType.List}
            highlighted={isGroupChosen}
            routePlaces={routePlaces}
            verticalUnit={verticalUnit}
            suppressModifying={suppressModifying}
            loading={loading}
            isSummaryViewOnly={isSummaryViewOnly}
            onModifyRouteLegsGroup={modifyGroup}
          />
        )}
        {pointRow(end, isLast ? End : InBetween, index + 2, {
          highlighted: isChosen(end?._id) || isGroupChosen || isChosen(groups[index + 1]?.groupId),
          isSelected: isChosen(end?._id) || isFailed,
        })}
        {isLast && !isFixed && isChosen(end?._id) ? (
          <BottomSheetRoutePointRowActions
            routePlace={end}
            routeLegsGroup={group}
            showDashedLine={false}
            onModifyRouteLegsGroup={onModifyRouteLegsGroup}
            onModifyRoutePlace={onModifyRoutePlace}
          />
        ) : null}
      </View>
    );
  };
  return parts.flatMap(({ from, to, height, isDrawn }) =>
    isDrawn
      ? groups.slice(from, to).map((group, index) => block(group, from + index))
      : [<View key={from} style={{ height }} />],
  );
};

const styles = StyleSheet.create({
  // Over the rows that follow.
  first: { zIndex: 2 },
  // Its arrow stands on the button that it tells of.
  hint: { bottom: 12 },
});
