import { StyleSheet, View } from 'react-native';
import {
  GorlinCheckbox,
  GorlinIcon,
  GorlinListItem,
  GorlinListItemMiddle,
  GorlinRadioGroup,
  GorlinSection,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { i18n, t } from '@/i18n/texts';
import { PlaceIconsModalSelection } from '../../places/iconPicker/PlaceIconsModalSelection';
import { getZorvikPlaceGorlinIcon } from '../../places/icons/placeGlyphs';
import type { FilterGroup } from './filterGroups';
import type { FilterSelection } from './filteringState';

const ALL = 'radio_option_all';

/** What is chosen in a group of which only one option can be. */
const choiceIn = (filters: readonly FilterSelection[], { id, defaultOption = ALL }: FilterGroup) =>
  filters.find(({ groupId }) => groupId === id)?.option ?? defaultOption;

/** The filters with another option of such a group, in the place of the last one. */
const withChoice = (filters: FilterSelection[], group: FilterGroup, option: string): FilterSelection[] => {
  const groupId = group.id;
  if (option === choiceIn(filters, group)) {
    return filters;
  }
  if (option === ALL) {
    return filters.filter((filter) => filter.groupId !== groupId);
  }
  const chosen = { option, groupId };
  return filters.some((filter) => filter.groupId === groupId)
    ? filters.map((filter) => (filter.groupId === groupId ? chosen : filter))
    : [...filters, chosen];
};

/** The filters with an option added, or without it. */
const withToggled = (filters: FilterSelection[], { id }: FilterGroup, option: string): FilterSelection[] => {
  const others = filters.filter((filter) => filter.groupId !== id || filter.option !== option);
  return others.length < filters.length ? others : [...filters, { option, groupId: id }];
};

interface Props {
  group: FilterGroup;
  filters: FilterSelection[];
  onChange: (filters: FilterSelection[]) => void;
}

const Category = ({
  option,
  isChosen,
  onPress,
}: {
  option: string;
  isChosen: boolean;
  onPress: () => void;
}) => {
  const { surface, strokeOn, on } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const icon = getZorvikPlaceGorlinIcon(option);
  return (
    <TouchSurface
      role="checkbox"
      aria-checked={isChosen}
      accessibilityLabel={i18n.lookUp(option)}
      style={styles.cell}
      onPress={onPress}
    >
      <View
        style={[styles.circle, { borderColor: strokeOn, backgroundColor: isChosen ? strokeOn : surface }]}
      >
        {icon ? <GorlinIcon name={icon} size={32} color={on} /> : null}
      </View>
      <GorlinText variant={TextVariant.Label1Regular} numberOfLines={2} style={styles.label}>
        {i18n.lookUp(option)}
      </GorlinText>
    </TouchSurface>
  );
};

const Options = ({ group, filters, onChange }: Props) => {
  const { id, options, enableAllOption, defaultOption } = group;
  if (group.selectionType === 'radio') {
    const offered = enableAllOption ? [defaultOption ?? ALL, ...options] : options;
    return (
      <GorlinRadioGroup
        accessibilityLabel={t(group.name)}
        data={[...new Set(offered)].map((option) => ({ value: option, label: i18n.lookUp(option) }))}
        currentValue={choiceIn(filters, group)}
        textVariant={TextVariant.BodyRegular}
        containerStyle={styles.row}
        onValueChange={({ data }) => onChange(withChoice(filters, group, String(data.value)))}
      />
    );
  }
  const isChosen = (option: string) =>
    filters.some((filter) => filter.groupId === id && filter.option === option);
  const toggle = (option: string) => () => onChange(withToggled(filters, group, option));
  if (id === 'waypointCreationCategory') {
    return (
      <View style={styles.grid}>
        {options.map((option) => (
          <Category key={option} option={option} isChosen={isChosen(option)} onPress={toggle(option)} />
        ))}
      </View>
    );
  }
  if (id === 'color') {
    return (
      <View style={styles.grid}>
        {options.map((option, colorId) => (
          <View key={option} style={styles.cell}>
            <PlaceIconsModalSelection
              colorId={colorId}
              isHighlighted={isChosen(option)}
              accessibilityLabel={i18n.lookUp(option)}
              onPress={toggle(option)}
            />
          </View>
        ))}
      </View>
    );
  }
  return options.map((option) => (
    <GorlinListItem
      key={option}
      leftComponent={
        <GorlinCheckbox
          value={isChosen(option)}
          accessibilityLabel={i18n.lookUp(option)}
          onPress={toggle(option)}
        />
      }
      middleComponent={<GorlinListItemMiddle title={i18n.lookUp(option)} />}
      onPress={toggle(option)}
    />
  ));
};

/** One thing to filter a list by. */
export const FilteringGroup = (props: Props) => (
  <>
    <GorlinSection title={t(props.group.name)} />
    <Options {...props} />
  </>
);

const styles = StyleSheet.create({
  row: { height: 56, paddingHorizontal: 16 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '33.33%', alignItems: 'center', paddingVertical: 8, paddingHorizontal: 4 },
  circle: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 28,
  },
  label: { marginTop: 4, textAlign: 'center' },
});
