import { StyleSheet } from 'react-native';
import { BottomPanel } from '@/ui/guide/BottomPanel';
import type { GuideButton } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperActivityIndicator, PaperIcon, PaperText, type ThemeProp, withTheme } from '@/ui/paper';

interface Props {
  title: string;
  detail?: string;
  /** What is going on, or why it isn't any more. */
  hint: string;
  body?: string;
  error?: boolean;
  buttons?: readonly GuideButton[];
}

const SIZE = 120;

/** What the phone is doing with a unit, or that it has failed. */
export const MfdInteractionActivityHOC = withTheme(function MfdInteractionActivity({
  theme: { colors },
  title,
  detail,
  hint,
  body,
  error = false,
  buttons,
}: Props & ThemeProp) {
  return (
    <TrollingMotorGuideScreen
      title={title}
      detailInfo={detail}
      contentStyle={styles.content}
      bottomPanel={buttons && <BottomPanel buttons={buttons} />}
    >
      <PaperText style={styles.text}>{hint}</PaperText>
      {error ? (
        <PaperIcon name="close-circle-outline" size={SIZE} color={colors.textError} />
      ) : (
        <PaperActivityIndicator size={SIZE} />
      )}
      {body ? <PaperText style={styles.text}>{body}</PaperText> : null}
    </TrollingMotorGuideScreen>
  );
});

const styles = StyleSheet.create({
  content: { gap: 24, paddingTop: 24 },
  text: { fontSize: 16, textAlign: 'center' },
});
