import type { NativeStackHeaderProps, NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { GorlinHeader } from '@/design';
import { FieldHeader } from '@/ui/screens/FieldScreen';

// Each stands where the screen's own header will, and as high, so that nothing jumps when its code has come.

export const firstHeader = ({ options, navigation }: NativeStackHeaderProps) => (
  <GorlinHeader title={options.title || ' '} backAction={navigation.goBack} />
);

/** For a screen whose title has a row of its own. */
export const tallHeader: NativeStackNavigationOptions = {
  header: ({ options, navigation }) => (
    <FieldHeader title={options.title || ' '} backAction={navigation.goBack} />
  ),
};
