import { navigationUtils } from '@/core/navigation/navigationUtils';

export const openOfflineMapsList = () => navigationUtils.navigate('OfflineMapsListScreen');
