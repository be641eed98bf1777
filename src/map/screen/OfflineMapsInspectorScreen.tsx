import { useEffect } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from '@/core/store/hooks';
import { GorlinText } from '@/design';
import { getSelectedOfflinePack, selectOfflinePack } from '@/features/offlineCharts/offlineMapsState';
import { DownloadSelectSource } from '@/features/offlineCharts/screens/DownloadSelectSource';
import { OfflineMapsInspector } from '@/features/offlineCharts/screens/OfflineMapsInspector';
import { t } from '@/i18n/texts';
import { OrvaneMapStyleAdapter } from '../layers/OrvaneMapStyleAdapter';

/** Shows the selected area. The list under it comes back when it closes. */
const OfflineMapsInspectorScreen = () => {
  const dispatch = useAppDispatch();
  const pack = useSelector(getSelectedOfflinePack);
  useEffect(
    () => () => {
      dispatch(selectOfflinePack());
    },
    [dispatch],
  );
  return pack ? (
    <OfflineMapsInspector pack={pack}>
      <OrvaneMapStyleAdapter />
      <DownloadSelectSource />
    </OfflineMapsInspector>
  ) : (
    <GorlinText>{t('something_went_wrong')}</GorlinText>
  );
};
export default OfflineMapsInspectorScreen;
