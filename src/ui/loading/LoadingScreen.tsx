import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { InitialLoadingScreenColors } from '@/app/edition';
import { platform } from '@/platform';

/** Shown until the first screens stand. */
export const LoadingScreen = () => {
  useEffect(() => platform().splash.hide(), []);
  return (
    <View style={styles.container} testID="LoadingScreen">
      <ActivityIndicator size="large" color={InitialLoadingScreenColors.ProgressBar} />
    </View>
  );
};

const styles = StyleSheet.create({
  container: { flex: 1, justifyContent: 'center', backgroundColor: InitialLoadingScreenColors.Background },
});
