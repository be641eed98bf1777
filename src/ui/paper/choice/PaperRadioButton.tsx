import { createContext, type ReactNode, useContext, useMemo } from 'react';
import { View } from 'react-native';
import { GorlinRadioButton } from '@/design/choice/GorlinRadioButton';
import { WithChips } from '../theme/WithChips';
import { useChoiceChips } from './useChoiceChips';

interface Choice {
  value?: string;
  onValueChange: (value: string) => void;
}

const ChoiceContext = createContext<Choice>({ onValueChange: () => {} });

/** Holds the chosen value for the radio buttons inside it, however deep they stand. */
export const PaperRadioButtonGroup = ({
  value,
  onValueChange,
  children,
}: Choice & { children?: ReactNode }) => {
  const choice = useMemo(() => ({ value, onValueChange }), [value, onValueChange]);
  return (
    <ChoiceContext.Provider value={choice}>
      <View role="radiogroup">{children}</View>
    </ChoiceContext.Provider>
  );
};

interface PaperRadioButtonProps {
  value: string;
  disabled?: boolean;
  testID?: string;
  accessibilityLabel?: string;
}

export const PaperRadioButton = ({ value, ...button }: PaperRadioButtonProps) => {
  const choice = useContext(ChoiceContext);
  return (
    <WithChips chips={useChoiceChips()}>
      <GorlinRadioButton
        {...button}
        value={value === choice.value}
        onPress={() => choice.onValueChange(value)}
      />
    </WithChips>
  );
};
