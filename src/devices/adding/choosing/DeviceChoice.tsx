import type { ReactNode } from 'react';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useGorlinTheme } from '@/design';
import { GorlinPreviewList } from '../../pages/cards/GorlinPreviewList';

export interface Choice {
  title: string;
  picture?: ImageSourcePropType;
  /** The screen to which it leads. */
  screen: string;
  params?: object;
}

interface Props {
  question: ReactNode;
  choices: readonly Choice[];
  footer?: ReactNode;
}

/** One question about the device that is to be added, answered by its looks. */
export const DeviceChoice = ({ question, choices, footer }: Props) => (
  <GorlinPreviewList
    data={choices.map(({ title, picture, screen, params }) => ({
      type: 'image',
      title,
      thumbnail: picture,
      imageResizeMode: 'contain',
      onPress: () => navigationUtils.navigate(screen, params),
    }))}
    backgroundColor={useGorlinTheme().theme.gorlinChips.Background.surface}
    customHeader={<View style={styles.question}>{question}</View>}
    customFooter={footer}
  />
);

const styles = StyleSheet.create({ question: { paddingHorizontal: 8 } });
