/*
 * Draws one row for a found thing: an icon by its type, the name with the searched part marked, a
 * subtitle, and something at the right end. The row is shared by results and history, and the
 * optional props decide which form it takes. A press on the row hands the whole result back, while
 * the small button hands back just its name.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { PLACE_TYPES } from '@/content/places/place';
import { ROUTE_TYPES } from '@/content/routes/route';
import { TRACK_TYPES } from '@/content/tracks/track';
import {
  ButtonColor,
  ButtonMode,
  ButtonSize,
  GorlinIcon,
  GorlinIconButton,
  GorlinIcons,
  type GorlinIconsType,
  GorlinListItem,
  GorlinListItemMiddle,
  GorlinText,
  ListItemSize,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { t } from '@/i18n/texts';
import { PlacesCategoryIcon } from '../places/icons/PlacesCategoryIcon';
import { SearchTermHighlight } from './SearchTermHighlight';
import { createSubtitle, type SearchResultFeature } from './searchResult';

interface Props {
  result: SearchResultFeature;
  onPress: (result: SearchResultFeature) => void;
  /** Takes the name of the result into the search. */
  onSetTextPress?: (text: string) => void;
  isHistory?: boolean;
  /** Such as a distance: a number and its unit. */
  additionalText?: string;
  highlight?: string;
}

/**
 * Partial, so that a lookup can miss: types not listed here fall back to the location icon.
 */
const ICONS: Partial<Record<string, GorlinIconsType>> = {
  [TRACK_TYPES.TRACK]: GorlinIcons.Tracks,
  [ROUTE_TYPES.ROUTE]: GorlinIcons.Routes,
  [PLACE_TYPES.HOME_HARBOR]: GorlinIcons.Home,
};

const ResultIcon = ({ result, isHistory }: Pick<Props, 'result' | 'isHistory'>) => {
  const { on } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const { itemType = '', category_id, color_id } = result.properties;
  // Checked before the history, so a place with a category keeps its own picture there, while
  // other entries get the clock.
  if (itemType === PLACE_TYPES.PLACE && category_id) {
    return (
      <PlacesCategoryIcon
        categoryId={category_id}
        colorId={color_id}
        size={18}
        containerStyle={styles.categoryIcon}
      />
    );
  }
  const icon = isHistory ? GorlinIcons.Clock : (ICONS[itemType] ?? GorlinIcons.Location);
  return <GorlinIcon name={icon} color={on} />;
};

/** Something that was found. */
export const OrvaneSearchResultListItem = memo(function OrvaneSearchResultListItem({
  result,
  onPress,
  onSetTextPress,
  isHistory,
  additionalText,
  highlight,
}: Props) {
  // A missing name becomes an empty string, since the highlighting splits the name and needs a
  // string.
  const { name = '', itemType } = result.properties;
  const rightComponent = () => {
    // The text takes precedence over the button, so a row given both shows no button. Just the
    // first space becomes a line break: "3.4 km" puts 3.4 above km.
    if (additionalText) {
      return (
        <GorlinText variant={TextVariant.Display5} numberOfLines={2} style={styles.additional}>
          {additionalText.replace(' ', '\n')}
        </GorlinText>
      );
    }
    return onSetTextPress ? (
      <GorlinIconButton
        iconName={GorlinIcons.WindSouthEasterly}
        mode={ButtonMode.Text}
        size={ButtonSize.Small}
        color={ButtonColor.UI1}
        accessibilityLabel={t('search_for_name', { name })}
        onPress={() => onSetTextPress(name)}
      />
    ) : undefined;
  };
  // The home harbor gets a fixed, translated subtitle; for other types it is made from the
  // result's properties. The right end is called as a function, not used as a component, so React
  // doesn't mount it anew on each render.
  return (
    <GorlinListItem
      size={ListItemSize.Medium}
      withDivider="left64"
      onPress={() => onPress(result)}
      leftComponent={<ResultIcon result={result} isHistory={isHistory} />}
      middleComponent={
        <GorlinListItemMiddle
          customTitle={
            <SearchTermHighlight variant={TextVariant.BodyRegular} highlight={highlight} numberOfLines={1}>
              {name}
            </SearchTermHighlight>
          }
          subtitle={
            itemType === PLACE_TYPES.HOME_HARBOR ? t('home_harbor') : createSubtitle(result.properties)
          }
        />
      }
      rightComponent={rightComponent()}
    />
  );
});

const styles = StyleSheet.create({
  categoryIcon: { width: 24, height: 24, borderRadius: 12 },
  additional: { textAlign: 'right' },
});
