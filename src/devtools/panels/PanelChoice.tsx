import { type ComponentType, useState } from 'react';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { BenchButton } from './BenchButton';
import { BenchScreen } from './BenchScreen';

interface PanelProps {
  /** Goes back to the choice. */
  exitAction: () => void;
}

/** What a bench consists of, one panel at a time in its place. */
export const PanelChoice = ({
  panels,
}: {
  panels: readonly [label: string, panel: ComponentType<PanelProps>][];
}) => {
  const [chosen, setChosen] = useState<{ Panel: ComponentType<PanelProps> }>();
  if (chosen) {
    return <chosen.Panel exitAction={() => setChosen(undefined)} />;
  }
  return (
    <BenchScreen isWithoutHeader>
      {panels.map(([label, Panel]) => (
        <BenchButton key={label} label={label} onPress={() => setChosen({ Panel })} />
      ))}
      <BenchButton label="Exit" onPress={navigationUtils.goBack} />
    </BenchScreen>
  );
};
