import type { ReactNode } from 'react';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useGorlinTheme } from '@/design';
import { GorlinPreviewList } from '../../parts/cards/GorlinPreviewList';

export type Choice = {
  title: string;
  picture?: ImageSourcePropType;
} & (
  | {
      /** The screen to which it leads. */
      screen: string;
      params?: object;
    }
  | { onPress: () => void }
);

interface Props {
  question: ReactNode;
  choices: readonly Choice[];
  footer?: ReactNode;
}

/** One question about the device that is to be added, answered by its looks. */
export const DeviceChoice = ({ question, choices, footer }: Props) => (
  <GorlinPreviewList
    data={choices.map((choice) => ({
      type: 'image',
      title: choice.title,
      thumbnail: choice.picture,
      imageResizeMode: 'contain',
      onPress:
        'screen' in choice ? () => navigationUtils.navigate(choice.screen, choice.params) : choice.onPress,
    }))}
    backgroundColor={useGorlinTheme().theme.gorlinChips.Background.surface}
    customHeader={<View style={styles.question}>{question}</View>}
    customFooter={footer}
  />
);

const styles = StyleSheet.create({ question: { paddingHorizontal: 8 } });
