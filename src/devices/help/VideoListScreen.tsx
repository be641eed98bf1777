import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { GorlinPreviewList } from '../parts/cards/GorlinPreviewList';
import { getManagedDevice } from '../registry/managedDeviceState';
import { useHelpHeader } from './HelpPage';
import { getManagedDeviceVideos } from './helpDocuments';

/** The videos about the managed device. */
const VideoListScreen = () => {
  useHelpHeader(t('device_screens.videos_screen.header_title'));
  const dispatch = useAppDispatch();
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const device = useSelector(getManagedDevice);
  const videos = useMemo(() => getManagedDeviceVideos(device, dispatch), [device, dispatch]);
  return <GorlinPreviewList data={videos} backgroundColor={surface} />;
};
export default VideoListScreen;
