import { StyleSheet } from 'react-native';
import { getShadowStyleObj } from '../elevation/shadows';
import type { GorlinTheme } from '../theme/themes';
import { createDragGround } from '../touch/useDrag';

export const THUMB_SIZE = 32;
const MARK_SIZE = 16;
/** The end of the track, from the middle of a thumb that stands at its first place. */
export const TRACK_START = -THUMB_SIZE / 2;

export const sliderStyles = ({
  gorlinChips: { Background, UI1Default, UI1Disabled, UI2Default, UI2Disabled },
}: GorlinTheme) =>
  StyleSheet.create({
    vertical: { transform: [{ rotate: '-90deg' }] },
    frame: { ...createDragGround(false), paddingVertical: 10 },
    uprightFrame: createDragGround(true),
    // Fingers are for the frame and its ground. One that explores an Android's screen finds only what may be touched in between.
    slider: { height: 40, justifyContent: 'center', pointerEvents: 'box-none' },
    track: {
      height: 8,
      borderRadius: 4,
      borderWidth: 1,
      borderColor: UI1Default.strokeOn,
      backgroundColor: UI2Default.surface,
      overflow: 'hidden',
      pointerEvents: 'none',
    },
    disabledTrack: { backgroundColor: UI2Disabled.surface },
    // Places on the track are those of the middle of a thumb, which stops half its width before either end.
    inTrack: { position: 'absolute', left: THUMB_SIZE / 2 - 1, right: THUMB_SIZE / 2 - 1, top: 0, bottom: 0 },
    filled: { position: 'absolute', top: 0, bottom: 0, backgroundColor: UI1Default.subOn },
    disabledFilled: { backgroundColor: UI1Disabled.strokeOn },
    // The left edges of thumbs and marks go from one end of it to the other.
    rail: { position: 'absolute', left: 0, right: THUMB_SIZE, top: 0, bottom: 0, pointerEvents: 'box-none' },
    mark: {
      position: 'absolute',
      top: 12,
      width: MARK_SIZE,
      height: MARK_SIZE,
      borderRadius: MARK_SIZE / 2,
      borderWidth: 2,
      padding: 1,
      borderColor: UI1Default.strokeOn,
      backgroundColor: UI2Default.surface,
      pointerEvents: 'none',
    },
    zeroMark: {
      position: 'absolute',
      width: 2,
      height: 13,
      marginLeft: -1,
      backgroundColor: Background.strokeOn,
      pointerEvents: 'none',
    },
    upperZeroMark: { top: 0 },
    lowerZeroMark: { bottom: 0 },
  });

export type SliderStyles = ReturnType<typeof sliderStyles>;

export const thumbStyles = ({ gorlinChips: chips }: GorlinTheme, isActive: boolean, disabled: boolean) => {
  const round = { width: THUMB_SIZE, height: THUMB_SIZE, borderRadius: THUMB_SIZE / 2 };
  const disc = isActive ? chips.UIInvertedDefault.on : chips.UI1Default.surface;
  const ring = disabled
    ? { borderColor: chips.UI1Default.strokeOn, backgroundColor: chips.UI1Disabled.surface }
    : isActive
      ? {
          borderColor: chips.BrandPrinciplePressed.surface,
          backgroundColor: chips.BrandPrincipleDefault.surface,
        }
      : { borderColor: chips.UI1Default.strokeOn, backgroundColor: 'transparent' };
  return StyleSheet.create({
    // Android casts a shadow only from what has a colour.
    frame: {
      ...round,
      ...getShadowStyleObj(disabled ? undefined : 'E1'),
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: disc,
      pointerEvents: 'none',
    },
    turnedBack: { transform: [{ rotate: '90deg' }] },
    disc: { ...round, position: 'absolute', backgroundColor: disc },
    ring: { ...round, ...ring, borderWidth: 2 },
  });
};

export const descriptionStyles = StyleSheet.create({
  descriptionRow: { flexDirection: 'row', padding: 16, marginBottom: 4 },
  texts: { flex: 3 },
  value: { flex: 1, marginLeft: 12, alignItems: 'flex-end', justifyContent: 'center' },
  sliderRow: { height: 64, paddingHorizontal: 16 },
  actionRow: { padding: 16 },
});
