/*
 * Lists the stories under the names of their groups and reports a press as the group together with
 * the story's name. It keeps no choice itself: a row is marked when both its group and its name
 * match the choice passed in.
 */
import { ScrollView, StyleSheet } from 'react-native';
import { GorlinListItem, GorlinListItemMiddle, GorlinText, TextVariant } from '@/design';
import type { ChosenStory } from './StoryPage';
import type { StoryGroup } from './story';

interface Props {
  groups: readonly StoryGroup[];
  /**
   * Its group is compared by identity, so it has to be the very object from groups, not a copy.
   */
  chosen?: ChosenStory;
  onChoose: (chosen: ChosenStory) => void;
}

export const StoryList = ({ groups, chosen, onChoose }: Props) => (
  <ScrollView>
    {groups.map((group) => [
      <GorlinText key={group.name} role="heading" variant={TextVariant.BodyBold} style={styles.group}>
        {group.name}
      </GorlinText>,
      ...group.stories.map((name) => (
        <GorlinListItem
          key={`${group.name} ${name}`}
          middleComponent={<GorlinListItemMiddle title={name} />}
          withDivider
          selectedVariant={chosen?.group === group && chosen.name === name ? 'system' : undefined}
          onPress={() => onChoose({ group, name })}
        />
      )),
    ])}
  </ScrollView>
);

const styles = StyleSheet.create({ group: { paddingTop: 24, paddingBottom: 8, paddingHorizontal: 16 } });
