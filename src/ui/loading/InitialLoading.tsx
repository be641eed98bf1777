import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { InitialLoadingScreenColors } from '@/app/edition';
import { Wordmark } from '../brand/Wordmark';

const SIZE = { width: 329, height: 131 };

/** The first thing that the application draws itself: its name, where the launch picture was. */
export const InitialLoading = () => {
  const width = Math.min(SIZE.width, useWindowDimensions().width - 48);
  return (
    <View style={styles.screen}>
      <Wordmark width={width} height={SIZE.height} color={InitialLoadingScreenColors.ProgressBar} />
    </View>
  );
};

const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: InitialLoadingScreenColors.Background,
  },
});
