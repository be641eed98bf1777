/*
 * Holds two small pages that open dialogs of the reports feature and keep in local state what
 * those dialogs need. In ReportDialog the source itself is the switch: it is undefined until the
 * button sets it, and OK clears it again. HinDialog has a separate visible flag, and writes the
 * entered hin and the latest answer on the page.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { HinEntryModalPage, SystemReportModalPage } from '@/devices/reports/views/reportPages';
import { PaperButton, PaperText, PaperView } from '@/ui/paper';
import { source } from './reportSamples';

export const ReportDialog = () => {
  const [shown, setShown] = useState<typeof source>();
  return (
    <PaperView style={styles.page}>
      <PaperButton text="Show System Report Detail Modal Page" onPress={() => setShown(source)} />
      <SystemReportModalPage tarqSource={shown} onOK={() => setShown(undefined)} />
    </PaperView>
  );
};

/** Lists what the dialog has answered. */
export const HinDialog = () => {
  const [isVisible, setVisible] = useState(false);
  const [hin, setHin] = useState<string>();
  const [action, setAction] = useState<string>();
  // Each of the dialog's three callbacks ends here, so that an answer both closes it and is named
  // on the page.
  const close = (last: string) => {
    setVisible(false);
    setAction(last);
  };
  return (
    <PaperView style={styles.page}>
      <PaperButton text="Show HinEntry Modal Page" onPress={() => setVisible(true)} />
      <PaperText>hin: {hin}</PaperText>
      <PaperText>action: {action}</PaperText>
      <HinEntryModalPage
        hin={hin}
        visible={isVisible}
        onHinChanged={(entered) => {
          // The hin outlives the closing and is handed back to the dialog as its prop.
          setHin(entered);
          close(`onHinChanged with ${entered}`);
        }}
        onIDontHaveItPressed={() => close('onIDontHaveItPressed')}
        onWhereICanFoundPressed={() => close('onWhereICanFoundPressed')}
      />
    </PaperView>
  );
};

const styles = StyleSheet.create({ page: { flex: 1, padding: 16, gap: 8 } });
