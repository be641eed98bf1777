import isEqual from 'fast-deep-equal';
import { useEffect, useRef, useState } from 'react';
import { Image, type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { API } from '@/core/config';
import { devError } from '@/core/liveLog/developmentLog';
import type { Position } from '@/measures/geodesy';
import { platform } from '@/platform';
import type { SnapshotRequest } from '@/platform/mapRenderer/mapRenderer';
import {
  type ComposedTheme,
  PaperButtonRound,
  type ThemedStyles,
  withPreventMultiClick,
  withThemedStyles,
} from '@/ui/paper';

interface ShownArea {
  centerCoordinate?: Position;
  zoomLevel?: number;
  /** South-west, then north-east. */
  bounds?: [Position, Position];
  styleURL?: string;
}

const areaOf = ({
  centerCoordinate,
  zoomLevel = 0,
  bounds,
}: ShownArea): SnapshotRequest['area'] | undefined => {
  if (centerCoordinate) {
    return { center: centerCoordinate, zoom: zoomLevel };
  }
  return bounds && { corners: bounds };
};

const requestOf = (shown: ShownArea, width: number, height: number): SnapshotRequest | undefined => {
  const area = areaOf(shown);
  // Without the chart's own address there is still a plain one.
  const styleURL = shown.styleURL || API.MAP_SNAPSHOT_STYLE_URL;
  return area && width > 0 && height > 0 ? { styleURL, width, height, area } : undefined;
};

interface SnapshotProps extends ShownArea {
  containerStyle?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
}

/** A picture of a part of the chart. */
export const OrvaneMapSnapshot = ({ containerStyle, imageStyle, ...shown }: SnapshotProps) => {
  const [size, setSize] = useState({ width: 0, height: 0 });
  const [uri, setUri] = useState<string>();
  const asked = useRef<SnapshotRequest>(undefined);
  useEffect(() => {
    const request = requestOf(shown, size.width, size.height);
    if (isEqual(request, asked.current)) {
      return;
    }
    asked.current = request;
    if (request) {
      platform()
        .mapRenderer.drawSnapshot(request)
        .catch((error) => {
          devError('The chart could not be drawn', error);
          return undefined;
        })
        // An older one may come later.
        .then((drawn) => asked.current === request && setUri(drawn));
    }
  });
  return (
    <View style={[styles.fill, containerStyle]} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {uri ? <Image source={{ uri }} resizeMode="contain" style={[styles.image, imageStyle]} /> : null}
    </View>
  );
};

const createBoxStyles = ({ colors }: ComposedTheme) =>
  StyleSheet.create({
    box: { height: 150, borderRadius: 8, overflow: 'hidden', backgroundColor: colors.shadow },
    button: { position: 'absolute', right: 10, bottom: 10, width: 150 },
    label: { maxWidth: '80%', fontSize: 16 },
  });

interface BoxProps extends ShownArea {
  label: string;
  onPress: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

const Button = withPreventMultiClick(PaperButtonRound);

/** The same with a button over it that leads to where it can be changed. */
export const MapSnapshotBox = withThemedStyles(createBoxStyles)(function MapSnapshotBox({
  theme: _theme,
  styles: box,
  label,
  onPress,
  containerStyle,
  testID,
  ...shown
}: BoxProps & ThemedStyles<ReturnType<typeof createBoxStyles>>) {
  return (
    <View style={[box.box, containerStyle]}>
      <OrvaneMapSnapshot {...shown} />
      <Button
        inverse
        text={label}
        textStyle={box.label}
        containerStyle={box.button}
        testID={testID}
        onPress={onPress}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { width: '100%', flex: 1 },
  image: { width: '100%', height: '100%', borderRadius: 8 },
});
