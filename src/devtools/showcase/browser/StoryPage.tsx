/*
 * Loads the chosen story, draws it inside its decorators and the viewport frame, and sets the
 * panels beside or below it. The story asks for its knobs while it is drawn, and the panels then
 * show the ones it asked for. A turned knob goes up through onKnobValues and comes back in
 * knobValues, which draws the story again.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinCircularProgress, GorlinHeader, GorlinText, useGorlinTheme } from '@/design';
import { createActionLog } from './actionLog';
import { createKnobs, type KnobValues } from './knobs';
import { StoryPanels } from './StoryPanels';
import { type Decorator, decorate, type Story, type StoryGroup } from './story';
import { ViewportFrame } from './ViewportFrame';
import type { Viewport } from './viewports';

export interface ChosenStory {
  group: StoryGroup;
  name: string;
}

interface Props {
  chosen: ChosenStory;
  decorators: readonly Decorator[];
  knobValues: KnobValues;
  onKnobValues: (values: KnobValues) => void;
  viewport: Viewport;
  onViewport: (viewport: Viewport) => void;
  /** The panels stand beside the story, not below it. */
  isWide: boolean;
  onBack?: () => void;
}

type Loading = { story: Story } | { error: string } | undefined;

const useStory = ({ group, name }: ChosenStory) => {
  const [loading, setLoading] = useState<Loading>();
  useEffect(() => {
    // Belongs to one run of the effect. A load that ends after the page is gone or another story
    // is chosen finds it false and is dropped, so a slow story cannot replace a later one.
    let isShown = true;
    group.load(name).then(
      (story) => isShown && setLoading({ story }),
      (error: unknown) => isShown && setLoading({ error: String(error) }),
    );
    return () => {
      isShown = false;
    };
  }, [group, name]);
  return loading;
};

/** One story, and what surrounds it. */
export const StoryPage = ({
  chosen,
  decorators,
  knobValues,
  onKnobValues,
  viewport,
  onViewport,
  isWide,
  onBack,
}: Props) => {
  const { theme } = useGorlinTheme();
  // The function is passed, not called, so one log is made per mount and outlives the redraws.
  const [log] = useState(createActionLog);
  const loading = useStory(chosen);

  // Made anew at each render, so a knob that the story no longer asks for leaves the panel.
  const knobs = createKnobs(knobValues);
  // Calls the story as a function instead of mounting it as a component. Its knobs must be noted
  // before knobs.read() runs further down in the same render; a component would run only
  // afterwards, and the panel would miss them. The shared decorators come first and so stand
  // outermost.
  const draw = (story: Story) =>
    decorate(story, [...decorators, ...chosen.group.decorators])({ knobs, action: log.action, theme });

  return (
    <View style={styles.page}>
      <GorlinHeader title={chosen.group.name} description={chosen.name} backAction={onBack} />
      <View style={[styles.page, isWide && styles.sideBySide]}>
        <View style={styles.page}>
          <ViewportFrame size={viewport.size}>
            {loading && 'story' in loading ? draw(loading.story) : null}
            {loading && 'error' in loading ? <GorlinText>{loading.error}</GorlinText> : null}
            {loading ? null : (
              <View style={styles.loading}>
                <GorlinCircularProgress loop />
              </View>
            )}
          </ViewportFrame>
        </View>
        <View style={isWide ? styles.beside : styles.below}>
          <StoryPanels
            knobs={knobs.read()}
            onTurn={(label, value) => onKnobValues({ ...knobValues, [label]: value })}
            log={log}
            viewport={viewport}
            onViewport={onViewport}
          />
        </View>
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  page: { flex: 1 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  sideBySide: { flexDirection: 'row' },
  beside: { width: 340 },
  below: { height: '40%' },
});
