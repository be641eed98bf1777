/*
 * Shows a toast for a given time, then makes it transparent and enables a button that brings it
 * back. One flag drives it all: a timer in the effect turns it off, and the button turns it on,
 * which runs the effect again.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonMode, GorlinButton, GorlinMiniToast, useGorlinTheme } from '@/design';

/** A mini toast in its bubble, for as long as it lives. */
export const MiniToastLife = ({ message, duration }: { message: string; duration: number }) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.UIInvertedDefault;
  const [isAlive, setAlive] = useState(true);
  useEffect(() => {
    if (!isAlive) return;
    const end = setTimeout(() => setAlive(false), duration);
    // Stops the timer on unmount, and when the duration changes during a life, which then counts
    // from zero again.
    return () => clearTimeout(end);
  }, [isAlive, duration]);

  return (
    <>
      <View style={[styles.bubble, { backgroundColor: surface }, !isAlive && styles.gone]}>
        <GorlinMiniToast message={message} />
      </View>
      <GorlinButton
        mode={ButtonMode.Text}
        text="Show again"
        disabled={isAlive}
        onPress={() => setAlive(true)}
      />
    </>
  );
};

/**
 * Opacity hides the bubble but keeps its room, so the button below does not jump.
 */
const styles = StyleSheet.create({
  bubble: { borderRadius: 8, marginBottom: 24 },
  gone: { opacity: 0 },
});
