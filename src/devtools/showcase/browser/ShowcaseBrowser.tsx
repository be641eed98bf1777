import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGorlinTheme } from '@/design';
import type { KnobValues } from './knobs';
import { StoryList } from './StoryList';
import { type ChosenStory, StoryPage } from './StoryPage';
import type { Decorator, StoryGroup } from './story';
import { VIEWPORTS } from './viewports';

interface Props {
  groups: readonly StoryGroup[];
  /** Around every story. */
  decorators: readonly Decorator[];
  /** Labels of the knobs that keep their values from one story to the next. */
  sharedKnobs: readonly string[];
}

/** From this width on, the list of stories stays beside the story. */
const WIDE = 900;

/** Lists stories, shows the one that is chosen and lets one change what it is drawn with. */
export const ShowcaseBrowser = ({ groups, decorators, sharedKnobs }: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const isWide = useWindowDimensions().width >= WIDE;
  const insets = useSafeAreaInsets();
  const [chosen, setChosen] = useState<ChosenStory>();
  const [knobValues, setKnobValues] = useState<KnobValues>({});
  const [viewport, setViewport] = useState(VIEWPORTS[0]);

  const choose = (next: ChosenStory) => {
    setChosen(next);
    setKnobValues((values) =>
      Object.fromEntries(Object.entries(values).filter(([label]) => sharedKnobs.includes(label))),
    );
  };

  return (
    <View style={[styles.browser, { backgroundColor: surface, paddingBottom: insets.bottom }]}>
      {/* Hidden, it keeps its place for the next choice. */}
      <View
        style={[
          isWide ? styles.list : styles.page,
          !isWide && chosen && styles.hidden,
          { paddingTop: insets.top },
        ]}
      >
        <StoryList groups={groups} chosen={chosen} onChoose={choose} />
      </View>
      {chosen ? (
        <View style={styles.page}>
          <StoryPage
            key={`${chosen.group.name} ${chosen.name}`}
            chosen={chosen}
            decorators={decorators}
            knobValues={knobValues}
            onKnobValues={setKnobValues}
            viewport={viewport}
            onViewport={setViewport}
            isWide={isWide}
            onBack={isWide ? undefined : () => setChosen(undefined)}
          />
        </View>
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  browser: { flex: 1, flexDirection: 'row' },
  list: { width: 280 },
  page: { flex: 1 },
  hidden: { display: 'none' },
});
