import type { FlatListProps, ScrollViewProps } from 'react-native';
import { FlatList, ScrollView } from 'react-native-gesture-handler';

// The sheet over the chart watches each finger. On Android it takes every movement from what has no gesture of its own.

const SIDEWAYS = { horizontal: true, showsHorizontalScrollIndicator: false } as const;

/** A row that scrolls sideways, on a page or within a sheet. */
export const Strip = (props: ScrollViewProps) => <ScrollView {...SIDEWAYS} {...props} />;

type StripListProps<Item> = Omit<FlatListProps<Item>, 'renderScrollComponent'>;

/** A long one, which draws only what is in sight. */
export const StripList = <Item,>(props: StripListProps<Item>) => <FlatList<Item> {...SIDEWAYS} {...props} />;
