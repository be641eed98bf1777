import { useState } from 'react';
import {
  type ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  GorlinMenu,
  type GorlinMenuItemType,
} from '@/design';
import { t } from '@/i18n/texts';

interface Props {
  items: readonly GorlinMenuItemType[];
  color: ButtonColor;
  disabled?: boolean;
}

/** What can be done with a device, or with something attached to it. */
export const DeviceMenu = ({ items, color, disabled }: Props) => {
  const [isOpen, setOpen] = useState(false);
  return (
    <GorlinMenu
      items={items}
      isVisible={isOpen}
      onRequestClose={() => setOpen(false)}
      AnchorElement={
        <GorlinIconButton
          iconName={GorlinIcons.Utility}
          mode={ButtonMode.Text}
          color={color}
          disabled={disabled}
          accessibilityLabel={t('more')}
          onPress={() => setOpen(!isOpen)}
        />
      }
    />
  );
};
