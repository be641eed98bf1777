/*
 * Shows one of three panels under a row of tabs. Only the selected tab is kept here: knob values,
 * log and viewport belong to the caller, and changes to knobs and viewport go back through its
 * callbacks.
 */
import { useState, useSyncExternalStore } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  ButtonMode,
  GorlinButton,
  GorlinRadioGroup,
  GorlinTabs,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import type { ActionLog } from './actionLog';
import { KnobControl } from './KnobControl';
import type { Knob } from './knobs';
import { VIEWPORTS, type Viewport } from './viewports';

interface Props {
  knobs: readonly Knob[];
  /**
   * The label is the key that the value is kept under, so it has to be unique among the knobs of a
   * story.
   */
  onTurn: (label: string, value: Knob['value']) => void;
  log: ActionLog;
  viewport: Viewport;
  onViewport: (viewport: Viewport) => void;
}

/**
 * Their order is that of the tabs, and the selected tab is kept as an index into it.
 */
const PANELS = ['Actions', 'Knobs', 'Viewport'] as const;

const ActionsPanel = ({ log }: { log: ActionLog }) => {
  // The log returns the same array until a change replaces it, as useSyncExternalStore needs; a
  // fresh array at each call would have it render again and again. With the subscription in this
  // panel, a logged call redraws the list and not the story.
  const calls = useSyncExternalStore(log.subscribe, log.calls);
  if (!calls.length) return <GorlinText>What the story reports is listed here.</GorlinText>;
  return (
    <>
      {calls.map(({ number, text }) => (
        <GorlinText key={number} variant={TextVariant.Label1Regular} selectable>
          {text}
        </GorlinText>
      ))}
      <GorlinButton mode={ButtonMode.Text} text="Clear" onPress={log.clear} />
    </>
  );
};

/**
 * The radio buttons carry only names, so the choice is looked up by name again. Two viewports of
 * one name would both lead to the first.
 */
const ViewportPanel = ({ viewport, onViewport }: Pick<Props, 'viewport' | 'onViewport'>) => (
  <GorlinRadioGroup
    data={VIEWPORTS.map(({ name }) => ({ label: name, value: name }))}
    currentValue={viewport.name}
    textVariant={TextVariant.Label1Regular}
    onValueChange={({ data }) =>
      onViewport(VIEWPORTS.find(({ name }) => name === data.value) ?? VIEWPORTS[0])
    }
  />
);

/** What surrounds a story: what it has reported, what can be changed about it, and the size that it is drawn at. */
export const StoryPanels = ({ knobs, onTurn, log, viewport, onViewport }: Props) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const [selected, select] = useState(PANELS.indexOf('Knobs'));
  const panel = PANELS[selected];
  return (
    <View style={[styles.panels, { backgroundColor: surface }]}>
      <GorlinTabs items={PANELS} selectedIndex={selected} onChange={select} />
      <ScrollView contentContainerStyle={styles.panel} keyboardShouldPersistTaps="handled">
        {panel === 'Actions' ? <ActionsPanel log={log} /> : null}
        {panel === 'Knobs'
          ? knobs.map((knob) => (
              <KnobControl key={knob.label} knob={knob} onChange={(value) => onTurn(knob.label, value)} />
            ))
          : null}
        {panel === 'Viewport' ? <ViewportPanel viewport={viewport} onViewport={onViewport} /> : null}
      </ScrollView>
    </View>
  );
};

const styles = StyleSheet.create({
  panels: { flex: 1 },
  panel: { padding: 16 },
});
