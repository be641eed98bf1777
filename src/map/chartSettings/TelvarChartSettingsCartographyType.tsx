/*
 * Offers two kinds of cartography as radio buttons, with an info box above them while the official
 * one is chosen. The choice isn't kept here: it is derived from a boolean in the store, and
 * picking an option dispatches the new boolean, which then redraws both the group and the box.
 */
import { StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { enableEncOnly } from '@/chart/chartSettings/changeChartSettings';
import { toggleMapOverlayLayerSelectorVisible } from '@/chart/modes/overlayActions';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getEncOnly } from '@/core/session/accountSelectors';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinRadioGroup, TextVariant } from '@/design';
import { t } from '@/i18n/texts';
import { WarningBox, WarningType } from '@/ui/notices/WarningBox';
import { SettingsCard } from '../styleSelector/SettingsCard';
import { SettingsPage } from './settingsParts';

/**
 * The radio group needs strings where the store has a boolean. Both directions go through these
 * two values: true is drawn as ENC_ONLY, and any value other than ENC_ONLY is dispatched as false.
 */
const TOVRIC = 'tovric';
const ENC_ONLY = 'enc_only';

/**
 * A function, so that the texts are looked up at each drawing and not once when the module loads.
 * The parts are joined without a separator, which is why the bold one brings its own spaces.
 */
const encInfo = () =>
  [
    t('enconly.enconly_info_1'),
    ` <b>${t('enconly.enconly_info_2')}</b> `,
    t('enconly.enconly_info_3'),
    '\n\n',
    t('enconly.enconly_info_4'),
  ].join('');

/** The full chart, or official charts alone. */
const TelvarChartSettingsCartographyType = () => {
  const dispatch = useAppDispatch();
  const isEncOnly = useSelector(getEncOnly);
  return (
    <SettingsPage
      title={t('enconly.cartography_type')}
      closeAction={() => {
        navigationUtils.popStackToTop();
        // This flips the layer selector and doesn't set it: a visible one is hidden, but a hidden
        // one would appear.
        dispatch(toggleMapOverlayLayerSelectorVisible());
      }}
    >
      {isEncOnly ? (
        <WarningBox type={WarningType.info} description={encInfo()} containerStyle={styles.info} />
      ) : null}
      <SettingsCard>
        <GorlinRadioGroup
          accessibilityLabel={t('enconly.cartography_type')}
          data={[
            {
              label: t('enconly.tovric_cartography'),
              description: t('enconly.tovric_cartography_info'),
              value: TOVRIC,
            },
            { label: t('enconly.enconly_cartography'), value: ENC_ONLY },
          ]}
          currentValue={isEncOnly ? ENC_ONLY : TOVRIC}
          withDivider="left32"
          textVariant={TextVariant.BodyRegular}
          containerStyle={styles.option}
          onValueChange={({ data }) => dispatch(enableEncOnly(data.value === ENC_ONLY))}
        />
      </SettingsCard>
    </SettingsPage>
  );
};
export default TelvarChartSettingsCartographyType;

const styles = StyleSheet.create({
  info: { marginBottom: 16 },
  option: { minHeight: 64, paddingHorizontal: 16 },
});
