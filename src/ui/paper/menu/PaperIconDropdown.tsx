import type { ReactNode } from 'react';
import { t } from '@/i18n/texts';
import { PaperIconButtonWithoutDebounce } from '../buttons/PaperIconButton';
import type { IconName } from '../icons/PaperIcon';
import { useComposedTheme } from '../theme/composedTheme';
import { type MenuChoice, PopupMenu } from './PopupMenu';

interface PaperIconDropdownProps extends MenuChoice {
  primaryIcon: IconName;
  primaryActionTestID?: string;
  iconColor?: string;
  disabled?: boolean;
  /** Before the text of the item at the same place. */
  itemIcons?: readonly ReactNode[];
}

/** An icon that opens a menu. Without items there is nothing to open, and no icon. */
export const PaperIconDropdown = ({
  primaryIcon,
  primaryActionTestID,
  iconColor,
  disabled = false,
  ...menu
}: PaperIconDropdownProps) => {
  const { colors } = useComposedTheme();
  if (!menu.items?.length) return null;
  return (
    <PopupMenu
      {...menu}
      anchor={(open) => (
        <PaperIconButtonWithoutDebounce
          iconName={primaryIcon}
          color={disabled ? colors.disabled : (iconColor ?? colors.textSecondary)}
          accessibilityLabel={t('menu')}
          testID={primaryActionTestID}
          disabled={disabled}
          onPress={open}
        />
      )}
    />
  );
};
