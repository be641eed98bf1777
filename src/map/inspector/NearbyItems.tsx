/*
 * Lists what was found around a point as rows of one common look. getNearbyFeatureLabels sorts
 * both lists of features into groups; a group of one becomes a row with the way there, and a
 * larger one becomes a row that opens the group. Single rows pass through a wrapper that completes
 * the neighbour and works out the travel from the boat. Presses are handed up through the two
 * callbacks, so nothing here changes the store.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { ownNameOf, useNameOf } from '@/chart/selection/itemName';
import { getNearbyFeatureLabels } from '@/chart/selection/knownItems';
import { type SelectedItem, startOf } from '@/chart/selection/selectedItem';
import type { MapFeature } from '@/chart/selection/selectionActions';
import { getValidLocation } from '@/core/location/locationState';
import { getAutoRouteAverageCruiseSpeedSetting, getVerticalUnitsSetting } from '@/core/settings/selectors';
import { GorlinIcon, GorlinIcons, GorlinRipple, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { neighbourSubtitleOf } from './itemTexts';
import { type Neighbour, useNeighbour } from './neighbour';
import { SpecialMark } from './SpecialMark';
import { travelTo } from './wayThere';

/**
 * The optional fields decide the look: a mark needs an item, a second line needs a description,
 * and the right side shows travel figures or a chevron.
 */
interface RedirectProps {
  featureLabel: string;
  /** Without one, the row stands for several. */
  selectedItem?: SelectedItem;
  description?: string;
  /**
   * Either figure may be missing and the other is still shown. The chevron appears when both are
   * missing, so a single neighbour without figures ends in a chevron too.
   */
  time?: string;
  distance?: string;
  withDivider?: boolean;
  disabled?: boolean;
  /**
   * Without a handler the row is disabled, whatever the disabled flag says.
   */
  onPress?: () => void;
}

/** One neighbour with the way there, or a group of them behind a chevron. */
export const NearbyCardWithRedirect = ({
  featureLabel,
  selectedItem,
  description,
  time,
  distance,
  withDivider = false,
  disabled = false,
  onPress,
}: RedirectProps) => {
  const { UI1Default, UI1Pressed } = useGorlinTheme().theme.gorlinChips;
  return (
    <GorlinRipple
      disabled={disabled || !onPress}
      onPress={onPress}
      borderRadius={0}
      rippleColor={UI1Pressed.surface}
      containerStyle={[{ backgroundColor: UI1Default.surface }, withDivider && redirectStyles.divider]}
      style={redirectStyles.row}
    >
      {selectedItem ? (
        <View style={redirectStyles.mark}>
          <SpecialMark selectedItem={selectedItem} />
        </View>
      ) : null}
      <View style={redirectStyles.texts}>
        <GorlinText variant={TextVariant.BodyRegular} numberOfLines={1}>
          {featureLabel}
        </GorlinText>
        {description ? (
          <GorlinText variant={TextVariant.Label1Regular} color={UI1Default.subOn} numberOfLines={1}>
            {description}
          </GorlinText>
        ) : null}
      </View>
      {time || distance ? (
        <View style={redirectStyles.travel}>
          {time ? <GorlinText variant={TextVariant.Display6}>{time}</GorlinText> : null}
          {distance ? <GorlinText variant={TextVariant.Display6}>{distance}</GorlinText> : null}
        </View>
      ) : (
        <GorlinIcon name={GorlinIcons.ChevronRight} />
      )}
    </GorlinRipple>
  );
};

/**
 * The row has a fixed height of 64, which is why its label and description are held to one line
 * each. The divider is a gap of 8 below the row, not a drawn line.
 */
const redirectStyles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, height: 64, paddingHorizontal: 16 },
  divider: { marginBottom: 8 },
  mark: { width: 24, height: 24 },
  texts: { flex: 1 },
  travel: { alignItems: 'flex-end' },
});

/**
 * What goes in is a neighbour as it was found, but onPress receives the item that useNeighbour
 * made of it.
 */
interface CardProps {
  selectedFeature: Neighbour;
  onPress: (item: SelectedItem) => void;
  withDivider: boolean;
}

const NearbyCardWithRedirectWrapper = ({ selectedFeature, onPress, withDivider }: CardProps) => {
  // Name, subtitle, travel figures and press below all work on this one item, so what is shown and
  // what is selected agree.
  const item = useNeighbour(selectedFeature);
  const callItem = useNameOf();
  // Boat, unit and speed are read from the store here, so a row follows a new position or a
  // changed setting by itself.
  const boat = useSelector(getValidLocation);
  const unit = useSelector(getVerticalUnitsSetting);
  const speed = useSelector(getAutoRouteAverageCruiseSpeedSetting);
  // The label uses || so that an empty name is passed over like a missing one, until the empty
  // string is left. The travel figures are spread before withDivider and onPress, so they could
  // not replace those two.
  return (
    <NearbyCardWithRedirect
      selectedItem={item}
      featureLabel={ownNameOf(item) || item.description || callItem(item) || ''}
      description={neighbourSubtitleOf(item)}
      {...travelTo(startOf(item), { boat, unit, speed })}
      withDivider={withDivider}
      onPress={() => onPress(item)}
    />
  );
};

/**
 * The two feature lists are separate in the store but are grouped together here, so neither needs
 * to be filled for the other to show.
 */
interface Props {
  featuresAround: MapFeature[];
  chartFeaturesAround: SelectedItem[];
  selectFeature: (item: SelectedItem) => void;
  /** Opens a group by its key. */
  onExtendFeaturesAround: (key: string) => void;
}

/** What lies around a point: single things to go to, then groups to look into. */
export const NearbyItems = ({
  featuresAround,
  chartFeaturesAround,
  selectFeature,
  onExtendFeaturesAround,
}: Props) => {
  // Worked out at each render from the lists alone. The inspector of a single group calls the same
  // function with the same two lists from the store, so a key handed to onExtendFeaturesAround can
  // be found again there.
  const groups = getNearbyFeatureLabels(featuresAround, chartFeaturesAround);
  // The group's key also serves as the row's key, which relies on such a group holding one item.
  const single = groups.filter(({ count }) => count === 1);
  // Rows of both sorts share one run of dividers, and the last row has none. With two single items
  // and one group, both items get a divider because a group follows, and the group does not. With
  // two items and no group, just the first gets one.
  const several = groups.filter(({ count }) => count > 1);
  return (
    <>
      <GorlinText variant={TextVariant.BodyRegular} style={styles.title}>
        {t('nearby')}
      </GorlinText>
      {single.flatMap(({ key, items }, index) =>
        items.map((item) => (
          <NearbyCardWithRedirectWrapper
            key={key}
            selectedFeature={item}
            onPress={selectFeature}
            withDivider={index < single.length - 1 || several.length > 0}
          />
        )),
      )}
      {several.map(({ key, label }, index) => (
        <NearbyCardWithRedirect
          key={key}
          featureLabel={label}
          withDivider={index < several.length - 1}
          onPress={() => onExtendFeaturesAround(key)}
        />
      ))}
    </>
  );
};

/**
 * The line height equals the height, which centres the single line of text vertically.
 */
const styles = StyleSheet.create({
  title: { height: 48, paddingHorizontal: 16, lineHeight: 48, opacity: 0.5 },
});
