/*
 * Paints a seascape in layers from back to front: sky, sun, land, the far swells, the boat, and
 * the near swells that pass before it. Sky, sun, land and boat are placed from the bottom by
 * `seaDepth`, and the swells take their depth from it, so one number moves the whole picture. The
 * colours come from one palette, and `isMoving` is handed down to the boat and the swells, which
 * run their own animations.
 */
import { memo, useId } from 'react';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { Defs, LinearGradient, Path, Rect, Stop, Svg } from 'react-native-svg';
import { Sailboat } from './Sailboat';
import { Swell } from './Swell';
import { type Daytime, useSceneColors } from './sceneColors';

interface Props {
  daytime?: Daytime;
  isMoving?: boolean;
  /** How much of the scene is sea, in points. */
  seaDepth: number;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** From the farthest to the nearest. `top` is the fraction of the sea that each one covers. */
const SWELLS = [
  { top: 1, length: 210, height: 5, duration: 15_000 },
  { top: 0.86, length: 290, height: 9, duration: 13_000 },
  { top: 0.66, length: 380, height: 14, duration: 11_000 },
  { top: 0.4, length: 470, height: 20, duration: 9_000 },
];
/** The boat sails before so many swells. */
const BEFORE = 2;
/** How far sky and land reach down behind the farthest swell. */
const TROUGH = 8;
/**
 * Diameter in points, and also the measure for its place: the sun shows only over a sea deeper
 * than 132 points, and then stands 44 points above it.
 */
const SUN = 44;

/** A boat under sail in the colours of the edition. It fills its frame. */
export const SeaScene = memo(function SeaScene({
  daytime = 'evening',
  isMoving = false,
  seaDepth,
  style,
  testID,
}: Props) {
  const { width } = useWindowDimensions();
  const { sky, land, swells, sail, hull } = useSceneColors(daytime);
  const gradient = useId();
  // Grows with the window up to a limit: 390 points wide gives a boat of 99, and from 900 on it
  // stays at 150.
  const boat = Math.min(150, 60 + width / 10);

  // Takes shape and colour from the same index, so the palette needs a colour for each entry of
  // SWELLS. The lengths serve as keys and must differ. The height is added so that the crests rise
  // above the covered part: in a sea of 200 the third swell is 200 * 0.66 + 14 = 146 points deep.
  const swell = (index: number) => {
    const { top, ...shape } = SWELLS[index]!;
    return (
      <Swell
        key={shape.length}
        {...shape}
        color={swells[index]!}
        width={width}
        depth={seaDepth * top + shape.height}
        isMoving={isMoving}
      />
    );
  };
  // The children are painted in this order. In a sea of 200 a boat of 99 has its lower edge at
  // 126, six points under the mean level of the third swell at 132, so the hull sits in the water.
  return (
    <View style={[styles.scene, style]} testID={testID}>
      <View style={[StyleSheet.absoluteFill, { bottom: seaDepth - TROUGH }]}>
        <Svg width="100%" height="100%">
          <Defs>
            <LinearGradient id={gradient} x1="0" y1="0" x2="0" y2="1">
              {sky.map((color, index) => (
                <Stop key={color} offset={index / 2} stopColor={color} />
              ))}
            </LinearGradient>
          </Defs>
          <Rect width="100%" height="100%" fill={`url(#${gradient})`} />
        </Svg>
      </View>
      {seaDepth > 3 * SUN ? (
        <View style={[styles.sun, { bottom: seaDepth + SUN, backgroundColor: sail }]} />
      ) : null}
      <Svg
        viewBox="0 0 400 40"
        preserveAspectRatio="none"
        style={[styles.land, { bottom: seaDepth - TROUGH }]}
        width="100%"
        height={40}
      >
        <Path d="M0 40V22C22 12 40 20 62 15S104 24 126 30 168 38 182 40Z" fill={land} opacity={0.45} />
        <Path d="M236 40C262 32 280 20 306 18S352 8 400 14V40Z" fill={land} opacity={0.7} />
      </Svg>
      {SWELLS.slice(0, BEFORE).map((_, index) => swell(index))}
      <Sailboat
        size={boat}
        sail={sail}
        hull={hull}
        isMoving={isMoving}
        style={[styles.boat, { bottom: seaDepth * 0.66 - boat * 0.06 }]}
      />
      {SWELLS.slice(BEFORE).map((_, index) => swell(index + BEFORE))}
    </View>
  );
});

/**
 * The swells are drawn wider than the window to have something to roll in, so the scene has to cut
 * them off.
 */
const styles = StyleSheet.create({
  scene: { overflow: 'hidden' },
  land: { position: 'absolute', left: 0, right: 0 },
  sun: { position: 'absolute', left: '20%', width: SUN, height: SUN, borderRadius: SUN, opacity: 0.75 },
  boat: { position: 'absolute', left: '64%' },
});
