import { registerRootComponent as register } from 'expo';
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { rootView } from './rootView';

/** Hands the toolkit the component that everything is drawn in. */
export const registerRootComponent = (Root: ComponentType) =>
  register(() => (
    <View
      style={styles.root}
      onLayout={({ nativeEvent }) => {
        rootView.height = nativeEvent.layout.height;
      }}
    >
      <Root />
    </View>
  ));

const styles = StyleSheet.create({ root: { flex: 1 } });
