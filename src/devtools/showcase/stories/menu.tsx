import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonColor, ButtonMode, GorlinIconButton, GorlinIcons, GorlinMenu } from '@/design';
import type { Story } from '../browser/story';

export const ModifyElementOption = { Delete: 'delete', Share: 'share' } as const;

const { Delete, Share } = ModifyElementOption;
const onPress = () => {};

export const menuItems = [
  { id: Delete, iconName: GorlinIcons.Delete, title: 'Delete', onPress },
  { id: Share, iconName: GorlinIcons.Share, title: 'Share', onPress },
  { id: Delete, title: 'Delete', onPress },
  { id: Share, title: 'Share', onPress },
];

const ButtonWithMenu = () => {
  const [isVisible, setVisible] = useState(false);
  return (
    <View style={styles.atTheRight}>
      <GorlinIconButton
        iconName={GorlinIcons.Utility}
        mode={ButtonMode.Text}
        color={ButtonColor.UI1}
        accessibilityLabel="Menu"
        onPress={() => setVisible(!isVisible)}
      />
      <GorlinMenu items={menuItems} isVisible={isVisible} onRequestClose={() => setVisible(false)} />
    </View>
  );
};

const Basic: Story = () => <ButtonWithMenu />;

const styles = StyleSheet.create({ atTheRight: { width: '100%', alignItems: 'flex-end' } });

export default { Basic };
