import { View } from 'react-native';
import type { SliderStyles } from './sliderStyles';
import { ratioOf, type SliderRange } from './sliderValues';

interface Props {
  marks: readonly number[];
  range: SliderRange;
  styles: SliderStyles;
}

/** From the left edge of a thumb on the mark's value: the first and the last mark line up with the track's ends. */
const shiftOf = (marks: readonly number[], index: number) => {
  if (index === marks.length - 1) return 16;
  return marks[index] === 0 ? 0 : 8;
};

export const TrackMarks = ({ marks, range, styles }: Props) =>
  marks.map((mark, index) => (
    <View
      key={mark}
      style={[styles.mark, { left: `${100 * ratioOf(mark, range)}%`, marginLeft: shiftOf(marks, index) }]}
    />
  ));
