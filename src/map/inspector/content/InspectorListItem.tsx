import { StyleSheet, View } from 'react-native';
import {
  GorlinDivider,
  GorlinListItem,
  GorlinListItemMiddle,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';

interface Props {
  itemLabel: string;
  value: string;
  /** Under the value: its unit, or a second line. */
  dimension?: string;
  isBoldValue?: boolean;
  dividerAbove?: boolean;
  dividerBelow?: boolean;
}

/** One thing that is known of an item. */
export const InspectorListItem = ({
  itemLabel,
  value,
  dimension,
  isBoldValue = true,
  dividerAbove = false,
  dividerBelow = false,
}: Props) => {
  const { surface, subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const look = isBoldValue
    ? { variant: TextVariant.Display6 }
    : { variant: TextVariant.Label1Regular, color: subOn };
  return (
    <>
      {dividerAbove ? <GorlinDivider /> : null}
      <GorlinListItem
        containerColor={surface}
        middleComponent={<GorlinListItemMiddle title={itemLabel} />}
        rightComponent={
          <View style={styles.value}>
            <GorlinText {...look}>{value}</GorlinText>
            {dimension ? <GorlinText {...look}>{dimension}</GorlinText> : null}
          </View>
        }
      />
      {dividerBelow ? <GorlinDivider /> : null}
    </>
  );
};

const styles = StyleSheet.create({ value: { alignItems: 'flex-end' } });
