import { memo, useMemo } from 'react';
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '@/core/store/types';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  GorlinSvg,
  GorlinText,
  GorlinTextFieldLayout,
  TextFieldLayoutSize,
  useGorlinTheme,
} from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import type { RouteLegsGroup } from '../../legsGroups';
import type { RoutePlace } from '../../route';
import type { RoutePlaces } from '../../routePoints';
import { RoutePointVariant } from '../editorOptions';
import { DESTINATION_ICON, ROUTE_POINT_ICON, START_ICON } from '../legs/pointIcons';
import { getPointText } from '../legs/pointTitles';
import { ReorderableRows } from './ReorderableRows';

const ICONS = {
  [RoutePointVariant.Start]: START_ICON,
  [RoutePointVariant.Destination]: DESTINATION_ICON,
  [RoutePointVariant.Additional]: ROUTE_POINT_ICON,
};

const variantAt = (index: number, groupsLength: number) => {
  if (index === 0) {
    return RoutePointVariant.Start;
  }
  return index === groupsLength ? RoutePointVariant.Destination : RoutePointVariant.Additional;
};

interface ItemProps {
  routePlace: RoutePlace;
  index: number;
  groupsLength: number;
  onRemove: (id: string) => void;
  onEdit: (place: RoutePlace, variant: RoutePointVariant) => void;
}

const RoutePointInputItem = ({ routePlace, index, groupsLength, onRemove, onEdit }: ItemProps) => {
  const { userContentColors } = useGorlinTheme().theme;
  const variant = variantAt(index, groupsLength);
  const text = useSelector((state: RootState) => getPointText(state, routePlace, index, variant));
  return (
    <GorlinTextFieldLayout
      size={TextFieldLayoutSize.Small}
      containerStyles={styles.frame}
      LeftElement={<GorlinSvg xmlSvgSrc={ICONS[variant]} color={userContentColors.routesActive} />}
      TextElement={
        <TouchSurface style={styles.text} onPress={() => onEdit(routePlace, variant)}>
          <GorlinText numberOfLines={1}>{text}</GorlinText>
        </TouchSurface>
      }
      RightElement={
        <GorlinIconButton
          iconName={GorlinIcons.Cross}
          mode={ButtonMode.Text}
          color={ButtonColor.UI1SubOn}
          accessibilityLabel={`${t('routing_editor_delete')}, ${text}`}
          containerStyle={styles.cross}
          onPress={() => onRemove(routePlace._id)}
        />
      }
    />
  );
};

interface Props extends Pick<ItemProps, 'onRemove' | 'onEdit'> {
  routeLegsGroups: readonly RouteLegsGroup[];
  routePlaces: RoutePlaces;
  onSwap: (points: RoutePlace[]) => void;
  onDragBegin: () => void;
}

const idOf = ({ _id }: RoutePlace) => _id;

/** The user's points in the order of the route, which a drag changes. */
export const RoutePointInputList = memo(function RoutePointInputList({
  routeLegsGroups,
  routePlaces,
  onSwap,
  onDragBegin,
  ...item
}: Props) {
  const points = useMemo(() => {
    const ids = routeLegsGroups.map(({ routePlacesIds }) => routePlacesIds.at(-1));
    return [routeLegsGroups[0]?.routePlacesIds[0], ...ids].flatMap((id) => routePlaces[id ?? ''] ?? []);
  }, [routeLegsGroups, routePlaces]);
  return (
    <ReorderableRows
      items={points}
      keyOf={idOf}
      rowHeight={56}
      onDragBegin={onDragBegin}
      onDragEnd={onSwap}
      renderRow={(routePlace, index) => (
        <RoutePointInputItem
          {...item}
          routePlace={routePlace}
          index={index}
          groupsLength={routeLegsGroups.length}
        />
      )}
    />
  );
});

const styles = StyleSheet.create({
  frame: { flex: 1 },
  text: { flex: 1, height: 46, justifyContent: 'center', marginLeft: 12 },
  cross: { marginRight: -12 },
});
