import { shareAsync } from 'expo-sharing';
import { Platform, Share } from 'react-native';
import { uriOf } from '../files/phone';
import type { ShareSheet } from './shareSheet';

export const shareSheet: ShareSheet = {
  async shareFile(path, mimeType) {
    // The toolkit's own sheet takes no files on Android, and the other one doesn't tell what the user did.
    if (Platform.OS === 'ios') {
      const { action } = await Share.share({ url: uriOf(path) });
      return action === Share.sharedAction;
    }
    await shareAsync(uriOf(path), { mimeType });
    // Android itself never tells.
    return true;
  },
  async shareText({ title, message, url }) {
    const { action } = await Share.share({ title, message, url });
    return action === Share.sharedAction ? 'shared' : 'dismissed';
  },
};
