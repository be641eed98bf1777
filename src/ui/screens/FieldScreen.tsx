import { type ReactNode, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { GorlinHeader, type GorlinHeaderProps } from '@/design/header/GorlinHeader';
import { ScreenWrapper } from './ScreenWrapper';

/** Phones on their side are lower, everything else is higher. */
export const LOW_SCREEN = 480;

/** The bar of a field screen. On a low one the title stands beside the buttons, and leaves its row to the field. */
export const FieldHeader = (header: GorlinHeaderProps) => (
  <GorlinHeader {...header} expanded={useWindowDimensions().height > LOW_SCREEN} />
);

interface Props {
  /** Draws the field. A tall one takes the height that is left. */
  field: (height: number) => ReactNode;
  /** Its buttons. */
  footer: ReactNode;
}

const PADDING = 16;
/** The room that the buttons take, and that of the lowest field. */
const FOOTER = 88;
const LOWEST = 50;

/**
 * A screen for one text. On a phone on its side the keyboard leaves no room for the field and the buttons: then the
 * buttons wait until the keyboard has gone.
 */
export const FieldScreen = ({ field, footer }: Props) => {
  const { bottom, left, right } = useSafeAreaInsets();
  const [height, setHeight] = useState(0);
  const inside = height - 2 * PADDING;
  const aboveFooter = inside + PADDING - FOOTER - bottom;
  const isCramped = height > 0 && aboveFooter < LOWEST;
  return (
    <ScreenWrapper style={{ paddingLeft: left, paddingRight: right }}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        style={styles.body}
        onPress={Keyboard.dismiss}
        onLayout={({ nativeEvent }) => setHeight(Math.ceil(nativeEvent.layout.height))}
      >
        {field(Math.max(LOWEST, isCramped ? inside : aboveFooter))}
      </Pressable>
      {isCramped ? null : footer}
    </ScreenWrapper>
  );
};

const styles = StyleSheet.create({ body: { flex: 1, padding: PADDING, cursor: 'auto' } });
