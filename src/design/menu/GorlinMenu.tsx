import { type ReactNode, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import type { GorlinIconsType } from '../icons';
import { type ThemeProp, withTheme } from '../theme/withTheme';
import { MenuPanel } from './MenuPanel';

export interface GorlinMenuItemType {
  title: string;
  iconName?: GorlinIconsType;
  onPress: () => void;
}

interface Props {
  items: readonly GorlinMenuItemType[];
  /** What opens the menu. Without one, the menu opens where it stands in its owner's layout. */
  AnchorElement?: ReactNode;
  isVisible: boolean;
  /** Asks the owner to hide the menu: after a choice, and by a press beside it. */
  onRequestClose: () => void;
  /** Of the frame around the anchor. */
  menuStyle?: StyleProp<ViewStyle>;
}

const Menu = ({ theme, items, AnchorElement, isVisible, onRequestClose, menuStyle }: Props & ThemeProp) => {
  const anchor = useRef<View>(null);
  return (
    <View style={menuStyle}>
      <View ref={anchor} collapsable={false}>
        {AnchorElement}
      </View>
      {isVisible ? <MenuPanel theme={theme} anchor={anchor} items={items} onClose={onRequestClose} /> : null}
    </View>
  );
};
Menu.displayName = 'GorlinMenu';

/** A menu of actions that pops up beside what opened it. */
export const GorlinMenu = withTheme(Menu);
