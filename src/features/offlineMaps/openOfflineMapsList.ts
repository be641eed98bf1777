import { navigationUtils } from '@/app/navigation/navigationUtils';

export const openOfflineMapsList = () => navigationUtils.navigate('OfflineMapsListScreen');
