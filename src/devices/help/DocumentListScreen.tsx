import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import { getManagedDevice } from '../registry/managedDeviceState';
import { HelpPage, useHelpHeader } from './HelpPage';
import { HelpRows } from './HelpRows';
import { getManagedDeviceDocs } from './helpDocuments';

/** The manuals of the managed device. */
const DocumentListScreen = () => {
  useHelpHeader(t('device_screens.documents_screen.header_title'));
  const dispatch = useAppDispatch();
  const device = useSelector(getManagedDevice);
  const documents = useMemo(() => getManagedDeviceDocs(device, dispatch), [device, dispatch]);
  return (
    <HelpPage>
      <HelpRows
        options={documents.map(({ title, description, onPress }) => ({
          title,
          subtitle: description,
          onPress,
        }))}
      />
    </HelpPage>
  );
};
export default DocumentListScreen;
