import { StyleSheet, View } from 'react-native';
import {
  ButtonMode,
  GorlinButton,
  GorlinModal,
  GorlinSvg,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import { scoreFaces } from './scoreFaces';

interface Props {
  isDialogOpen: boolean;
  /** From 1, not at all, to 5. */
  onIconPress: (score: number) => void;
  onClose: () => void;
}

/** Asks how the user likes the application. Only an answer or "Cancel" closes it. */
export const NpsPopup = ({ isDialogOpen, onIconPress, onClose }: Props) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  if (!isDialogOpen) {
    return null;
  }
  return (
    <GorlinModal innerStyle={styles.card}>
      <GorlinText variant={TextVariant.Header1}>{t('nps_general_popup_title')}</GorlinText>
      <GorlinText variant={TextVariant.BodyRegular} style={[styles.subtitle, { color: subOn }]}>
        {t('nps_general_popup_subtitle')}
      </GorlinText>
      <View style={styles.faces}>
        {scoreFaces.map((face, index) => (
          <TouchSurface
            key={face}
            style={styles.face}
            accessibilityLabel={`${index + 1} / ${scoreFaces.length}`}
            onPress={() => onIconPress(index + 1)}
          >
            <GorlinSvg xmlSvgSrc={face} size={40} />
          </TouchSurface>
        ))}
      </View>
      <GorlinButton text={t('cancel')} mode={ButtonMode.Text} onPress={onClose} />
    </GorlinModal>
  );
};

const styles = StyleSheet.create({
  card: { width: 288, padding: 24, paddingBottom: 12 },
  subtitle: { marginTop: 12, marginBottom: 32 },
  faces: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: 12 },
  face: { width: 40, height: 40 },
});
