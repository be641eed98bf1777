/*
 * Shows a scrolling list of things the user may allow, each with a checkbox and a button that
 * opens an explanation. The list is drawn from a table of sections, whose keys are the names of
 * the choices. The choices themselves belong to the parent: a press reports the change upwards,
 * and the box follows once new `choices` come back down. The explanation that is open is the one
 * piece of state kept here.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { isBrandedApp } from '@/core/config/edition';
import type { UserConsentData } from '@/core/settings/userSettings';
import {
  GorlinCheckbox,
  GorlinIcon,
  GorlinIcons,
  GorlinModal,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { type TextKey, t } from '@/i18n/texts';
import { type ScreenForm, textVariantFor } from '../screens/screenForm';

/** What the user may allow, apart from the privacy policy. */
export type ConsentChoices = Omit<UserConsentData, 'hasAcceptedPrivacyPolicy'>;

/**
 * Everything refused. The type asks for each choice by name, so a consent added to the settings
 * won't compile until it has a value here.
 */
export const NO_CONSENT: ConsentChoices = {
  hasAnalyticsConsent: false,
  hasMarketingConsent: false,
  hasBoaterFeedbackConsent: false,
};

/**
 * `choice` ties a section to its value: it is read from `choices`, sent back in `onChange`, and
 * used as the key in the list and as the test id.
 */
interface ConsentSection {
  choice: keyof ConsentChoices;
  title: TextKey;
  description: TextKey;
  modalTitle: TextKey;
  modalText: TextKey;
}

/**
 * The order here is the order on the screen. The compiler doesn't notice a consent that has no
 * section, so a new one must be added by hand. The edition is asked once, when the module loads,
 * and not at each drawing.
 */
const CONSENT_SECTIONS: readonly ConsentSection[] = [
  {
    choice: 'hasAnalyticsConsent',
    title: 'onboarding_analytics_section_title',
    description: 'onboarding_analytics_section_description',
    modalTitle: 'analytics_modal_title',
    modalText: 'analytics_modal_description',
  },
  {
    choice: 'hasMarketingConsent',
    title: 'onboarding_marketing_section_title',
    description: 'onboarding_marketing_section_description',
    modalTitle: 'marketing_modal_title',
    modalText: 'marketing_modal_description',
  },
  {
    choice: 'hasBoaterFeedbackConsent',
    title: 'onboarding_boater_feedback_section_title',
    description: 'onboarding_boater_feedback_section_description',
    modalTitle: 'onboarding_boater_modal_title',
    modalText: isBrandedApp()
      ? 'onboarding_boater_modal_description'
      : 'onboarding_boater_modal_description_tovric',
  },
];

/**
 * `onChange` gets the changed choice alone, so the parent has to lay it over the others instead of
 * replacing them.
 */
interface Props {
  form: ScreenForm;
  choices: ConsentChoices;
  /** Keeps a change; nothing is saved here. */
  onChange: (changed: Partial<ConsentChoices>) => void;
}

/** What the user allows, point by point, each with more to read about it. */
export const ConsentPreferences = ({ form, choices, onChange }: Props) => {
  const { UI1Default } = useGorlinTheme().theme.gorlinChips;
  // The section whose explanation is open, or undefined when none is. As there is one value for
  // the whole list, two dialogs can't be open at once.
  const [explained, setExplained] = useState<ConsentSection>();
  const variant = textVariantFor(form);
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      style={styles.scroller}
      contentContainerStyle={styles.list}
    >
      {CONSENT_SECTIONS.map((section) => {
        const { choice, title, description } = section;
        // Shared by the box and its words, so that both do the same. With marketing refused, a
        // press sends { hasMarketingConsent: true } and leaves the other choices out. The new
        // value is worked out from the props of this drawing, so a parent that ignores the change
        // leaves the box as it was.
        const toggle = () => onChange({ [choice]: !choices[choice] });
        return (
          <View key={choice} style={styles.section}>
            <View style={styles.row}>
              <GorlinText role="heading" variant={TextVariant.BodyBold} style={styles.text}>
                {t(title)}
              </GorlinText>
              <TouchSurface
                accessibilityLabel={t(section.modalTitle)}
                style={styles.info}
                onPress={() => setExplained(section)}
              >
                <GorlinIcon name={GorlinIcons.Info} size={20} color={UI1Default.subOn} />
              </TouchSurface>
            </View>
            <View style={styles.row}>
              <GorlinCheckbox
                value={choices[choice]}
                accessibilityLabel={t(description)}
                onPress={toggle}
                testID={choice}
              />
              {/* The words take the press too; to a screen reader the box has said them. */}
              <GorlinText
                aria-hidden
                variant={variant}
                suppressHighlighting
                style={styles.text}
                onPress={toggle}
              >
                {t(description)}
              </GorlinText>
            </View>
          </View>
        );
      })}
      {explained ? (
        <GorlinModal
          title={t(explained.modalTitle)}
          description={t(explained.modalText)}
          primaryActionLabel={t('close')}
          onClose={() => setExplained(undefined)}
        />
      ) : null}
    </ScrollView>
  );
};

/**
 * Used twice with opposite effect: the list grows by 12 on both sides, and its content is moved in
 * by 12 again. The content stays where it was, while the edge that cuts touches off lies 12
 * farther out. Changing one use without the other would shift the content.
 */
const REACH = 12;

const styles = StyleSheet.create({
  // Boxes and icons take touches beyond their edges, and the list would cut that off.
  scroller: { marginHorizontal: -REACH },
  list: { gap: 28, paddingVertical: 16, paddingHorizontal: REACH },
  section: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  text: { flex: 1 },
  info: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
});
