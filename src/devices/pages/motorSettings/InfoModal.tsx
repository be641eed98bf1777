/*
 * Picks the explanation of a setting and draws it as a modal. A slider gets the boat scale texts
 * with the pictures of its two ends and a way to the videos, the key autoProp gets a single text,
 * and other settings get nothing. The caller mounts it to open it and has to unmount it when
 * onDismiss is called.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { GorlinModal, GorlinSvg, GorlinText } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import type { Setting, SliderSetting } from './motorSettings';

const ICON = 36;

const Paragraph = ({ svg, text }: { svg?: string; text: TextKey }) => (
  <View style={styles.paragraph}>
    {svg ? <GorlinSvg xmlSvgSrc={svg} size={ICON} /> : null}
    <GorlinText style={styles.text}>{t(text)}</GorlinText>
  </View>
);

interface Props {
  section: Setting;
  onDismiss: () => void;
}

const BoatScale = ({ section, onDismiss }: { section: SliderSetting; onDismiss: () => void }) => (
  <GorlinModal
    title={t('infoModal.boatScale.title')}
    primaryActionLabel={t('infoModal.boatScale.primaryButton')}
    secondaryActionLabel={t('infoModal.boatScale.secondaryButton')}
    onSecondaryAction={() => navigationUtils.navigate('VideoListScreen')}
    onClose={onDismiss}
    actionsVerticalAlignment
  >
    <Paragraph svg={section.maxSVG} text="infoModal.boatScale.description" />
    <Paragraph svg={section.minSVG} text="infoModal.boatScale.description2" />
  </GorlinModal>
);

/** Explains a setting that says little by its name. */
export const InfoModal = ({ section, onDismiss }: Props): ReactNode => {
  // Goes by type, not by key, so a second slider would get the boat scale texts too. The check
  // also narrows section to the type that has minSVG and maxSVG.
  if (section.type === 'slider') {
    return <BoatScale section={section} onDismiss={onDismiss} />;
  }
  // A further setting with infoIcon needs a case of its own here, or pressing its icon shows
  // nothing.
  return section.key === 'autoProp' ? (
    <GorlinModal
      title={t('infoModal.autoProp.title')}
      primaryActionLabel={t('infoModal.autoProp.primaryButton')}
      onClose={onDismiss}
      actionsVerticalAlignment
    >
      <Paragraph text="infoModal.autoProp.description" />
    </GorlinModal>
  ) : null;
};

const styles = StyleSheet.create({
  paragraph: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 16, paddingHorizontal: 24 },
  text: { flex: 1 },
});
