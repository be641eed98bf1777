import { useState } from 'react';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  GorlinMenu,
  type GorlinMenuItemType,
} from '@/design';
import { t } from '@/i18n/texts';

/** What else can be done, behind one button in a header. */
export const ContextMenu = ({ items }: { items: readonly GorlinMenuItemType[] }) => {
  const [isOpen, setIsOpen] = useState(false);
  const button =
    items.length > 0 ? (
      <GorlinIconButton
        iconName={GorlinIcons.Utility}
        mode={ButtonMode.Text}
        color={ButtonColor.UI1}
        accessibilityLabel={t('more')}
        onPress={() => setIsOpen(true)}
      />
    ) : null;
  return (
    <GorlinMenu
      items={items}
      AnchorElement={button}
      isVisible={isOpen}
      onRequestClose={() => setIsOpen(false)}
    />
  );
};
