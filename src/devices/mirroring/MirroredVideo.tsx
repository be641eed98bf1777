/*
 * Draws the unit's picture at a reduced scale and sends touches on it back as messages. A touch is
 * first recognised as a tap, a long press or a drag, then converted from drawn points to the
 * unit's own coordinates, and handed to send with the name of its channel.
 */
import { useLayoutEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';
import { platform } from '@/platform';
import type { PeerPicture } from '@/platform/peers/peers';
import type { ChannelName } from './webRTCClient';

/** Milliseconds after which a touch is no tap any more. */
const LONGEST_TAP = 250;

interface Size {
  width: number;
  height: number;
}

interface Props {
  picture?: PeerPicture;
  /** Of the area as the unit knows it. */
  size: Size;
  /** How much smaller it is drawn, in a window that can't turn. */
  scale: number;
  send: (channel: ChannelName, message: object) => void;
}

/**
 * Measured from the corner of the drawn area, before the scale is taken out.
 */
interface Point {
  x: number;
  y: number;
}

/** The unit's screen, which takes the user's finger as if it were there. */
export const MirroredVideo = ({ picture, size, scale, send }: Props) => {
  // Divides by the scale to undo the shrinking: at 0.5, a touch at (100, 40) is sent as (200, 80).
  // The size goes along, so that the unit can relate the point to the whole area.
  const touch = (channel: ChannelName, point: Point, more?: object) =>
    send(channel, {
      x: Math.round(point.x / scale),
      y: Math.round(point.y / scale),
      clientWidth: size.width,
      clientHeight: size.height,
      ...more,
    });
  // The gesture below is built once, so it reaches the current scale, size and send through this
  // ref.
  const newest = useRef(touch);
  useLayoutEffect(() => {
    newest.current = touch;
  });
  // In a race the first gesture to be recognised cancels the others, so one touch isn't both a tap
  // and a drag. The callbacks run on the JavaScript thread because they read a ref and call send.
  const gesture = useMemo(
    () =>
      Gesture.Race(
        Gesture.Tap()
          .runOnJS(true)
          .maxDuration(LONGEST_TAP)
          .onStart((point) => newest.current('tap', point, { isLongPress: false })),
        Gesture.LongPress()
          .runOnJS(true)
          .onStart((point) => newest.current('tap', point, { isLongPress: true })),
        Gesture.Pan()
          .runOnJS(true)
          .onUpdate((point) => newest.current('drag', point)),
      ),
    [],
  );

  if (!picture) {
    return (
      <View style={styles.waiting}>
        <GorlinText variant={TextVariant.BodyRegular} style={styles.text}>
          {t('wait_for_video_stream')}
        </GorlinText>
      </View>
    );
  }
  const { Video } = platform().peers;
  // Has to use the same scale as touch, or touches would land beside what the user sees.
  const drawn = { width: size.width * scale, height: size.height * scale };
  return (
    <GestureDetector gesture={gesture}>
      <View collapsable={false} style={[styles.area, drawn]}>
        <Video picture={picture} style={StyleSheet.absoluteFill} />
      </View>
    </GestureDetector>
  );
};

const styles = StyleSheet.create({
  area: { overflow: 'hidden' },
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
  text: { color: 'white', textAlign: 'center' },
});
