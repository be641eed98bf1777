import { GorlinIcons, type GorlinIconsType } from '@/design';
import type { TextKey } from '@/i18n/texts';
import { RouteLegsGroupType } from '../../legsGroups';
import { ModifyRouteElementOption } from '../editorOptions';

interface LegButton {
  option: ModifyRouteElementOption;
  icon: GorlinIconsType;
  label: TextKey;
}

/** Turns a leg into one of the other type. */
export const manulaLegButtonConfig: LegButton = {
  option: ModifyRouteElementOption.Autoroute,
  icon: GorlinIcons.AutomaticRouting,
  label: 'routing_editor_autoroute_leg',
};
export const autorouteLegButtonConfig: LegButton = {
  option: ModifyRouteElementOption.Manual,
  icon: GorlinIcons.Routes,
  label: 'routing_editor_simplify_leg',
};
export const legButtonOf = (type: RouteLegsGroupType | undefined) =>
  type === RouteLegsGroupType.Manual ? manulaLegButtonConfig : autorouteLegButtonConfig;
