import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dialog } from '@/core/dialogs/dialog';
import { t } from '@/i18n/texts';
import { CodeReader } from '@/ui/codeReader/CodeReader';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { stepLine, useHelpButton, useSupportButton } from './stepParts';

interface Props {
  title: string;
  detailInfo: string;
  /** Leads on from the text of a code. Fails for one that isn't meant. */
  onRead: (text: string) => void;
  /** Says so. */
  refusal: string;
  /** Gives up, after such a code. */
  onCancel: () => void;
}

/** The step in which the phone reads a code. The camera is free while another screen is in front. */
export const ScanStep = ({ title, detailInfo, onRead, refusal, onCancel }: Props) => {
  const isInFront = useIsFocused();
  const support = useSupportButton('contact_support');
  const [round, setRound] = useState(0);
  const retry = () => setRound((last) => last + 1);

  const read = (text: string) => {
    try {
      onRead(text);
    } catch {
      const buttons = [
        { text: t('retry'), onPress: retry },
        ...(support ? [support] : []),
        { text: t('cancel'), onPress: onCancel },
      ];
      dialog(refusal, buttons, { onDismiss: retry });
    }
  };

  return (
    <TrollingMotorGuideScreen
      step={stepLine(4, 5)}
      title={title}
      detailInfo={detailInfo}
      secondaryButton={useHelpButton()}
    >
      {isInFront ? (
        <View style={styles.reader}>
          <CodeReader round={round} onRead={read} />
        </View>
      ) : null}
    </TrollingMotorGuideScreen>
  );
};

const styles = StyleSheet.create({
  reader: { width: '100%', maxWidth: 360, aspectRatio: 1, overflow: 'hidden' },
});
