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
import { useDrawingStyle } from '@/design/theme/usePictureStyle';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';

/** How the mouth bends, from a frown to a laugh, and the colour that goes with it. */
const FACES: [mouth: string, color: string][] = [
  ['M13 29 Q20 21 27 29', '#D9483B'],
  ['M13 28 Q20 24 27 28', '#E8833A'],
  ['M13 27 L27 27', '#E5B83C'],
  ['M13 25 Q20 30 27 25', '#8DB53F'],
  ['M12 24 Q20 35 28 24 Z', '#3F9B55'],
];

/** The pictures for the scores 1 to 5. */
const scoreFaces = FACES.map(
  ([mouth, color]) =>
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40" fill="none" stroke="#1B1B1B" stroke-width="2.4" stroke-linecap="round" stroke-linejoin="round"><circle cx="20" cy="20" r="18" fill="${color}" stroke="none"/><path d="M14 15v2M26 15v2"/><path d="${mouth}"/></svg>`,
);

interface Props {
  isDialogOpen: boolean;
  /** From 1, not at all, to 5. */
  onIconPress: (score: number) => void;
  onClose: () => void;
}

/** Asks how the user likes the application. Only an answer or "Cancel" closes it. */
export const NpsPopup = ({ isDialogOpen, onIconPress, onClose }: Props) => {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  const dimmed = useDrawingStyle();
  if (!isDialogOpen) {
    return null;
  }
  return (
    <GorlinModal aria-label={t('nps_general_popup_title')} innerStyle={styles.card}>
      <GorlinText role="heading" variant={TextVariant.Header1}>
        {t('nps_general_popup_title')}
      </GorlinText>
      <GorlinText variant={TextVariant.BodyRegular} style={[styles.subtitle, { color: subOn }]}>
        {t('nps_general_popup_subtitle')}
      </GorlinText>
      <View style={styles.faces}>
        {scoreFaces.map((face, index) => (
          <TouchSurface
            key={face}
            style={[styles.face, dimmed]}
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
