import { GorlinIcons, type GorlinIconsType } from '../icons';
import type { GorlinChipName, GorlinChips } from '../theme/chips';
import { markColor } from '../theme/markColor';
import type { GorlinTheme } from '../theme/themes';
import { GorlinThemeType } from '../theme/themeType';

export type ToastColor = 'negative' | 'warning' | 'system' | 'info' | 'positive';

/** The colour roles of info boxes and badges. */
export type NoticeColor = ToastColor | 'brand' | 'ui';

const MARK_CHIPS = {
  negative: 'NegativeDefault',
  warning: 'WarningDefault',
  info: 'InfoDefault',
  positive: 'PositiveDefault',
} as const;

/** The colour of a toast's bar and of a badge. */
export const noticeMarkColor = (theme: GorlinTheme, color: NoticeColor) => {
  const { SystemPrincipleDefault, BrandPrincipleDefault, UIInvertedDefault } = theme.gorlinChips;
  if (color === 'system') return SystemPrincipleDefault.surface;
  if (color === 'brand') return BrandPrincipleDefault.surface;
  return color === 'ui' ? UIInvertedDefault.surface : markColor(theme, MARK_CHIPS[color]);
};

export const BADGE_CHIPS: Readonly<Record<NoticeColor, GorlinChipName>> = {
  ...MARK_CHIPS,
  system: 'SystemPrincipleDefault',
  brand: 'BrandPrincipleDefault',
  ui: 'UIInvertedDefault',
};

/** What a badge holds is drawn in this colour. */
export const getBadgeDecoratorColor = (color: NoticeColor, { UI1Default, UIInvertedDefault }: GorlinChips) =>
  (color === 'warning' ? UI1Default : UIInvertedDefault).on;

/** At night the marks are the brightest there is, whatever they mean: only the dark can be read on them. */
export const badgeContentColor = ({ type, gorlinChips }: GorlinTheme, color: NoticeColor) =>
  type === GorlinThemeType.Night
    ? gorlinChips.UIInvertedDefault.on
    : getBadgeDecoratorColor(color, gorlinChips);

export const INFO_BOX_CHIPS: Readonly<Record<NoticeColor, GorlinChipName>> = {
  negative: 'NegativeTranslucentDefault',
  warning: 'WarningTranslucentDefault',
  system: 'SystemPrincipleTranslucentDefault',
  info: 'InfoDefault',
  positive: 'PositiveTranslucentDefault',
  brand: 'BrandPrincipleTranslucentDefault',
  ui: 'UITranslucentDefault',
};

export const getInfoBoxIcon = (color: NoticeColor): GorlinIconsType => {
  if (color === 'negative') return GorlinIcons.Clear;
  if (color === 'warning') return GorlinIcons.Alert;
  return color === 'positive' ? GorlinIcons.Success : GorlinIcons.Info;
};
