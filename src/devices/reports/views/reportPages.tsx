import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { t } from '@/i18n/texts';
import { BottomPanel } from '@/ui/guide/BottomPanel';
import { TextLink } from '@/ui/guide/buttonLooks';
import { ButtonStyleType } from '@/ui/guide/guideButton';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';
import { PaperInput, PaperModal, PaperText } from '@/ui/paper';
import type { TarqSource } from '../report';

const { primary, secondary } = ButtonStyleType;

/** A page over the details of a report. */
const Page = ({
  title,
  visible,
  onClose,
  children,
}: {
  title: string;
  visible: boolean;
  onClose: () => void;
  children: ReactNode;
}) => (
  <PaperModal
    aria-label={title}
    visible={visible}
    showCloseButton={false}
    onClose={onClose}
    containerStyle={styles.page}
  >
    {children}
  </PaperModal>
);

/** What the file of a unit may tell support. */
export const SystemReportModalPage = ({
  tarqSource,
  onOK,
}: {
  tarqSource?: TarqSource;
  onOK: () => void;
}) => (
  <Page title={t('system_report')} visible={Boolean(tarqSource)} onClose={onOK}>
    {tarqSource ? (
      <TrollingMotorGuideScreen
        title={t('system_report')}
        detailInfo={t('system_report_dialog_title')}
        primaryButton={{ text: t('ok'), onPress: onOK }}
      >
        <PaperText style={styles.lines}>
          {t('report_file_of', { ...tarqSource })}
          {'\n\n'}
          {t('report_file_contents')}
        </PaperText>
      </TrollingMotorGuideScreen>
    ) : null}
  </Page>
);

export const WhereCanIFoundHINModalPage = ({ visible, onOK }: { visible: boolean; onOK: () => void }) => (
  <Page title={t('where_can_i_find_my_hin')} visible={visible} onClose={onOK}>
    <TrollingMotorGuideScreen
      title={t('where_can_i_find_my_hin')}
      detailInfo={t('where_can_i_find_my_hin_content')}
      primaryButton={{ text: t('ok'), onPress: onOK }}
    />
  </Page>
);

interface HinEntryProps {
  hin?: string;
  onHinChanged: (hin: string) => void;
  onIDontHaveItPressed: () => void;
  onWhereICanFound: () => void;
}

/** Any text will do: support knows older numbers, too. */
const HinEntry = ({ hin, onHinChanged, onIDontHaveItPressed, onWhereICanFound }: HinEntryProps) => {
  const [text, setText] = useState(hin ?? '');
  return (
    <TrollingMotorGuideScreen
      title={t('hin_entry_title')}
      contentStyle={styles.form}
      bottomPanel={
        <BottomPanel
          isHorizontal
          buttons={[
            { text: t('i_dont_have_it'), style: secondary, onPress: onIDontHaveItPressed },
            { text: t('next'), style: primary, onPress: () => onHinChanged(text) },
          ]}
        />
      }
    >
      <PaperInput
        label={t('hin_number')}
        value={text}
        onChangeText={setText}
        error={!text}
        errorLabel={t('not_entered')}
      />
      <TextLink text={t('where_find_hin')} onPress={onWhereICanFound} />
    </TrollingMotorGuideScreen>
  );
};

interface HinPageProps extends Omit<HinEntryProps, 'onWhereICanFound'> {
  visible: boolean;
  onWhereICanFoundPressed: () => void;
  onClose?: () => void;
  /** What lies above it. An iPhone shows a window only over the one that it is in. */
  children?: ReactNode;
}

/** It begins with the report's number each time that it opens. */
export const HinEntryModalPage = ({
  visible,
  onWhereICanFoundPressed,
  onClose = () => {},
  children,
  ...entry
}: HinPageProps) => (
  <Page title={t('hin_entry_title')} visible={visible} onClose={onClose}>
    {visible ? <HinEntry {...entry} onWhereICanFound={onWhereICanFoundPressed} /> : null}
    {children}
  </Page>
);

const styles = StyleSheet.create({
  page: { width: '92%', maxWidth: 600, maxHeight: '88%' },
  lines: { alignSelf: 'flex-start', fontSize: 16, lineHeight: 24 },
  form: { alignItems: 'stretch', gap: 12 },
});
