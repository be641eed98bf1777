import { StyleSheet, View } from 'react-native';
import { useGorlinTheme } from '@/design';
import { PaperActivityIndicator } from '@/ui/paper';

/** Lies over a page until it can be read. */
export const PageCover = () => {
  const { Background } = useGorlinTheme().theme.gorlinChips;
  return (
    <View style={[styles.cover, { backgroundColor: Background.surface }]}>
      <PaperActivityIndicator />
    </View>
  );
};

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
