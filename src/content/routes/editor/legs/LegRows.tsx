import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import {
  ButtonColor,
  GorlinIconButton,
  GorlinIcons,
  GorlinSvg,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { markColor } from '@/design/theme/markColor';
import { i18n, t } from '@/i18n/texts';
import type { DistanceUnit } from '@/measures/units';
import { getLegsGroupDistance, type RouteLegsGroup, RouteLegsGroupType } from '../../legsGroups';
import { RouteLegStatus, type RoutePlace } from '../../route';
import type { RoutePlaces } from '../../routePoints';
import { ModifyRouteElementOption } from '../editorOptions';
import { getIsRouterSilent } from '../routeEditorState';
import { legButtonOf } from './legButtons';
import { SHALLOW_WATER_ICON } from './pointIcons';
import {
  ACTIONS_HEIGHT,
  BottomSheetRouteLoadingState,
  Connector,
  DASH_GAP,
  getDefaultVerticalLineHeight,
  LEFT_ELEMENT_WIDTH,
  ROW_HEIGHT,
  RowType,
  WARNING_HEIGHT,
} from './rowLayout';

export type OnModifyGroup = (option: ModifyRouteElementOption, group: RouteLegsGroup) => void;
export type OnModifyPlace = (option: ModifyRouteElementOption, place: RoutePlace) => void;

interface GroupProps {
  routeLegsGroup: RouteLegsGroup;
  rowType: RowType;
  highlighted?: boolean;
  routePlaces: RoutePlaces;
  verticalUnit: DistanceUnit;
  onModifyRouteLegsGroup: OnModifyGroup;
  suppressModifying?: boolean;
  loading?: boolean;
  isSummaryViewOnly?: boolean;
}

/** The stretch between two points. */
export const RoutesEditorMapOverlayBottomSheetLegsGroup = memo(function LegsGroupRow({
  routeLegsGroup,
  rowType,
  highlighted = false,
  routePlaces,
  verticalUnit,
  onModifyRouteLegsGroup,
  suppressModifying = false,
  loading = false,
  isSummaryViewOnly = false,
}: GroupProps) {
  const { gorlinChips, userContentColors } = useGorlinTheme().theme;
  const length = useMemo(
    () => getLegsGroupDistance(routeLegsGroup, routePlaces, verticalUnit, i18n),
    [routeLegsGroup, routePlaces, verticalUnit],
  );
  const isShallow = useMemo(
    () => routeLegsGroup.legs.some(({ status }) => status === RouteLegStatus.Danger),
    [routeLegsGroup],
  );
  const hasWarning = isShallow && rowType === RowType.List && !suppressModifying;
  const color = highlighted ? userContentColors.routesBuilding : userContentColors.routesActive;
  const gap = routeLegsGroup.type === RouteLegsGroupType.Manual && !isSummaryViewOnly ? 0 : DASH_GAP;
  const button = legButtonOf(routeLegsGroup.type);

  return (
    <View style={isSummaryViewOnly ? styles.flat : undefined}>
      <View style={[styles.group, isSummaryViewOnly && styles.flat]}>
        {hasWarning ? (
          <>
            <Connector length={1.5 * ROW_HEIGHT - 11} top={-21} color={color} gap={gap} />
            <Connector
              length={WARNING_HEIGHT - 2 * DASH_GAP}
              top={ROW_HEIGHT + 1.3 * DASH_GAP}
              color={userContentColors.routesWarning}
              gap={gap}
            />
          </>
        ) : (
          <Connector
            length={getDefaultVerticalLineHeight(rowType, isSummaryViewOnly)}
            color={color}
            gap={gap}
          />
        )}
        {isShallow ? (
          <View style={[styles.warningIcon, isSummaryViewOnly && styles.onBoundary]}>
            <GorlinSvg xmlSvgSrc={SHALLOW_WATER_ICON} size={32} />
          </View>
        ) : null}
        {suppressModifying || isSummaryViewOnly ? null : (
          <View style={styles.content}>
            {highlighted && loading ? (
              <BottomSheetRouteLoadingState style={styles.fill} />
            ) : (
              <>
                <GorlinIconButton
                  iconName={button.icon}
                  color={ButtonColor.UI1}
                  accessibilityLabel={t(button.label)}
                  onPress={() => onModifyRouteLegsGroup(button.option, routeLegsGroup)}
                />
                <GorlinText
                  variant={TextVariant.Label2}
                  color={gorlinChips.UI1Default.subOn}
                  style={styles.label}
                >
                  {t(button.label)}
                </GorlinText>
                <GorlinText variant={TextVariant.Display6}>{length}</GorlinText>
              </>
            )}
          </View>
        )}
      </View>
      {hasWarning ? (
        <View style={styles.warning}>
          <Connector length={ROW_HEIGHT / 2 - 11} bottom={-21} color={color} gap={gap} />
          <GorlinText variant={TextVariant.Label1Regular} color={gorlinChips.UI1Default.subOn}>
            {t('routing_editor_shallow_water')}
          </GorlinText>
        </View>
      ) : null}
    </View>
  );
});

interface ActionsProps {
  routePlace: RoutePlace | undefined;
  routeLegsGroup?: RouteLegsGroup;
  onModifyRouteLegsGroup?: OnModifyGroup;
  onModifyRoutePlace: OnModifyPlace;
  showDashedLine?: boolean;
  isFailedLeg?: boolean;
}

/** What can be done with the selected point, and with the leg that begins there. */
export const BottomSheetRoutePointRowActions = ({
  routePlace,
  routeLegsGroup,
  onModifyRouteLegsGroup,
  onModifyRoutePlace,
  showDashedLine = true,
  isFailedLeg = false,
}: ActionsProps) => {
  const { userContentColors } = useGorlinTheme().theme;
  const button = legButtonOf(routeLegsGroup?.type);
  const change = (option: ModifyRouteElementOption) => () => {
    if (routePlace) {
      onModifyRoutePlace(option, routePlace);
    }
  };
  const connector = isFailedLeg ? (
    <Connector length={ACTIONS_HEIGHT} top={ACTIONS_HEIGHT / 9} color={userContentColors.routesDanger} />
  ) : (
    <Connector
      length={132}
      color={userContentColors.routesBuilding}
      gap={routeLegsGroup?.type === RouteLegsGroupType.Manual ? 0 : DASH_GAP}
    />
  );
  return (
    <View style={styles.actions}>
      {showDashedLine ? connector : null}
      <GorlinIconButton
        iconName={button.icon}
        color={ButtonColor.UI1}
        label={t(button.label)}
        disabled={!onModifyRouteLegsGroup || !routeLegsGroup}
        onPress={() => routeLegsGroup && onModifyRouteLegsGroup?.(button.option, routeLegsGroup)}
      />
      <GorlinIconButton
        iconName={GorlinIcons.Edit}
        color={ButtonColor.UI1}
        label={t(routePlace?.title ? 'routing_editor_rename' : 'routing_editor_add_name')}
        onPress={change(ModifyRouteElementOption.Rename)}
      />
      <GorlinIconButton
        iconName={GorlinIcons.Delete}
        color={ButtonColor.UI1}
        label={t('routing_editor_delete')}
        onPress={change(ModifyRouteElementOption.Delete)}
      />
    </View>
  );
};

/** Stands where no automatic leg could be made. */
export const LegsGroupErrorRow = ({
  routePointName = t('routepoint'),
}: {
  rowType: RowType;
  routePointName?: string;
}) => {
  const { theme } = useGorlinTheme();
  const key = useSelector(getIsRouterSilent) ? 'routing_editor_unreached' : 'routing_editor_error';
  return (
    <View style={styles.error}>
      <Connector length={1.1 * (2 * ROW_HEIGHT - 22)} color={theme.userContentColors.routesDanger} />
      <GorlinText variant={TextVariant.Label2} color={markColor(theme, 'NegativeDefault')}>
        {t(key, { name: routePointName })}
      </GorlinText>
    </View>
  );
};

const TEXT_COLUMN = LEFT_ELEMENT_WIDTH + 12;
const styles = StyleSheet.create({
  fill: { flex: 1 },
  flat: { height: 0, zIndex: 2 },
  group: { height: ROW_HEIGHT, paddingLeft: TEXT_COLUMN, justifyContent: 'center' },
  content: { flexDirection: 'row', alignItems: 'center' },
  label: { flex: 1, marginLeft: 12 },
  warningIcon: {
    position: 'absolute',
    left: 0,
    top: 0,
    width: LEFT_ELEMENT_WIDTH,
    height: ROW_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
  },
  onBoundary: { top: -ROW_HEIGHT / 2 },
  warning: { height: WARNING_HEIGHT, paddingLeft: TEXT_COLUMN, justifyContent: 'center' },
  actions: {
    flexDirection: 'row',
    // Some labels take two lines: the buttons stay in one row.
    alignItems: 'flex-start',
    justifyContent: 'space-evenly',
    height: ACTIONS_HEIGHT,
    paddingTop: 8,
    paddingLeft: TEXT_COLUMN,
  },
  error: { minHeight: ROW_HEIGHT, paddingLeft: TEXT_COLUMN, justifyContent: 'center' },
});
