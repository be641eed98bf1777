import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { SUPPORT_PHONE_NUMBER } from '@/core/config/buildSettings';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { callNumber } from '@/core/systemLinks/systemLinks';
import { GorlinIcons, GorlinSection, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { GorlinPreviewList } from '../parts/cards/GorlinPreviewList';
import {
  getManagedDevice,
  getManagedDeviceActiveErrors,
  getManagedDeviceErrorCodes,
} from '../registry/managedDeviceState';
import { errorRecordAt } from './errorCodes/errorCodes';
import { HelpPage, useHelpHeader } from './HelpPage';
import { type HelpOption, HelpRows } from './HelpRows';
import { getRecentDocs } from './helpDocuments';

/** Who knows the errors of a device can also be asked about them. */
const useErrorOptions = (): HelpOption[] => {
  const hasErrors = Boolean(useSelector(getManagedDeviceActiveErrors)?.length);
  return errorRecordAt(useSelector(getManagedDeviceErrorCodes), 0)
    ? [
        {
          title: t('device_screens.help_screen.error_codes_option'),
          icon: GorlinIcons.Alert,
          showNotification: hasErrors,
          onPress: () => navigationUtils.navigate('ErrorCodesListScreen'),
        },
        {
          title: t('device_screens.help_screen.call_us_option'),
          icon: GorlinIcons.Phone,
          onPress: () => callNumber(SUPPORT_PHONE_NUMBER),
        },
      ]
    : [];
};

/** Where to find help with the managed device, and what was read about it last. */
const DeviceHelpScreen = () => {
  useHelpHeader(t('device_screens.help_screen.header_title'));
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const device = useSelector(getManagedDevice);
  const recentDocs = useMemo(() => getRecentDocs(device, dispatch), [device, dispatch]);
  const documentation: HelpOption = {
    title: t('device_screens.help_screen.user_documentation_option'),
    icon: GorlinIcons.Document,
    onPress: () => navigationUtils.navigate('UserDocumentationScreen'),
  };
  const options = [documentation, ...useErrorOptions()];
  return (
    <HelpPage>
      {recentDocs.length > 0 ? (
        <>
          <GorlinSection title={t('device_screens.help_screen.recent_section_title')} />
          <GorlinPreviewList horizontal size="small" data={recentDocs} backgroundColor={surface} />
          <GorlinSection title={t('device_screens.help_screen.help_section_title')} />
        </>
      ) : null}
      <HelpRows options={options} />
    </HelpPage>
  );
};
export default DeviceHelpScreen;
