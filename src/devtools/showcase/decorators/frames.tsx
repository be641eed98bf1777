import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useGorlinTheme } from '@/design';
import type { Decorator } from '../browser/story';

interface Props {
  /** Behind the story in the light theme. The others have grounds of their own. */
  ground: string;
  isCentred?: boolean;
  children: ReactNode;
}

const Frame = ({ ground, isCentred = false, children }: Props) => {
  const { dark, gorlinChips } = useGorlinTheme().theme;
  return (
    <ScrollView
      style={{ backgroundColor: dark ? gorlinChips.Background.surface : ground }}
      contentContainerStyle={isCentred ? styles.centre : styles.flex}
      keyboardShouldPersistTaps="handled"
    >
      {children}
    </ScrollView>
  );
};

/** Fills the space, with the story in its middle. */
export const CenterViewDecorator: Decorator = (story) => (
  <Frame isCentred ground="#EEEEEE">
    {story()}
  </Frame>
);

/** Fills the space, with the story at its top. */
export const FlexViewDecorator: Decorator = (story) => <Frame ground="white">{story()}</Frame>;

const styles = StyleSheet.create({
  centre: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 10 },
  flex: { flexGrow: 1, padding: 16 },
});
