/*
 * Shows one error in full, taken from the route's parameters and not from the store. The managed
 * device is read from the store only to build the cards of related documents and videos, so that
 * opening one can be remembered for that device. At the bottom a button leads to
 * 'OtherIssuesScreen' with the error's code as its title.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import {
  ButtonMode,
  ButtonTextShape,
  GorlinButton,
  GorlinIcon,
  GorlinIcons,
  GorlinSection,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { t } from '@/i18n/texts';
import { GorlinPreviewList } from '../../parts/cards/GorlinPreviewList';
import { getManagedDevice } from '../../registry/managedDeviceState';
import { HelpPage, useHelpHeader } from '../HelpPage';
import { getErrorCodesDocs } from '../helpDocuments';
import { ErrorState } from './ErrorState';
import type { DeviceError } from './errorCodes';

/** One error of the managed device: what it means, and what to do. */
const ErrorCodeScreen = () => {
  // The key 'Code' serves the typing alone; at run time useRoute gives whatever route is showing
  // this screen. The error must be in the parameters, as nothing here handles a missing one.
  const { error } = useRoute<RouteProp<{ Code: { error: DeviceError } }, 'Code'>>().params;
  // The heading hangs on type: 'Motor' with 'Too hot' reads 'Motor: Too hot', and 'Motor' alone
  // stays 'Motor', because filter(Boolean) drops the missing part before the join.
  const { errorCode, icon = GorlinIcons.Alert, type, shortDescription, notes, actionToTake, help } = error;
  useHelpHeader(errorCode);
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const device = useSelector(getManagedDevice);
  // Gives an empty list unless help holds both docs and videos, and the whole resources section
  // then disappears. The memo keeps the cards and their onPress handlers the same between renders
  // until help or the device changes.
  const resources = useMemo(() => getErrorCodesDocs(help, dispatch, device), [help, dispatch, device]);
  return (
    <HelpPage>
      <View style={styles.texts}>
        <View style={styles.top}>
          <GorlinIcon name={icon} />
          <GorlinText variant={TextVariant.BodyBold} style={styles.type}>
            {type
              ? [type, shortDescription].filter(Boolean).join(': ')
              : t('device_screens.error_code_screen.no_error_found')}
          </GorlinText>
        </View>
        {notes ? <GorlinText variant={TextVariant.BodyRegular}>{notes}</GorlinText> : null}
        <ErrorState error={error} />
        <GorlinText variant={TextVariant.BodyBold}>
          {t('device_screens.error_code_screen.what_does_code_means')}
        </GorlinText>
        {actionToTake ? <GorlinText variant={TextVariant.BodyRegular}>{actionToTake}</GorlinText> : null}
      </View>
      {resources.length > 0 ? (
        <>
          <GorlinSection title={t('device_screens.error_code_screen.related_resources_section')} />
          <GorlinPreviewList horizontal size="small" data={resources} backgroundColor={surface} />
        </>
      ) : null}
      <GorlinButton
        text={t('device_screens.error_code_screen.contact_support_button')}
        mode={ButtonMode.Text}
        shape={ButtonTextShape.Lozenge}
        containerStyle={styles.support}
        onPress={() => navigationUtils.navigate('OtherIssuesScreen', { screenTitle: errorCode })}
      />
    </HelpPage>
  );
};
export default ErrorCodeScreen;

const styles = StyleSheet.create({
  texts: { gap: 16, padding: 16 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  type: { flex: 1 },
  support: { alignSelf: 'center', marginTop: 16 },
});
