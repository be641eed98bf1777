import { registerRootComponent as register } from 'expo';
import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { askInNewWindow } from '../alert/phone';
import { rootView } from './rootView';

/** Hands the toolkit the component that everything is drawn in. A phone may draw it anew, in a window of its own. */
export const registerRootComponent = (Root: ComponentType) =>
  register(({ launchAddress }: { launchAddress?: string }) => {
    // Before anything in it asks.
    useState(() => {
      rootView.launchAddress = launchAddress;
    });
    useEffect(askInNewWindow, []);
    return (
      <View style={styles.root} onLayout={({ nativeEvent }) => rootView.layOut(nativeEvent.layout)}>
        <Root />
      </View>
    );
  });

const styles = StyleSheet.create({ root: { flex: 1 } });
