import isEqual from 'fast-deep-equal';
import { devError } from '@/core/liveLog/developmentLog';
import { type AvailableLanguage, spokenLanguage, type TextKey, t } from '@/i18n/texts';
import { retryWithBackoff } from '@/measures/time';
import { platform } from '@/platform';
import { LOCATION_CONFIGURATIONS, type LocationUse } from './locationUses';

/** After the first failure. Whoever has begun an alarm puts the phone away, and Android lets none begin then. */
const TRIES = 3;

interface Notice {
  /** None goes on in the background. */
  use: LocationUse | undefined;
  /** The receiver finds nothing. */
  isSilent: boolean;
  /** In which it is written. */
  language: AvailableLanguage | undefined;
}
interface NoticeButton {
  action: () => void;
  text: TextKey;
}

/** Android lets positions come in the background while it shows a notice of that. Changes it where it has to be another. */
export const createBackgroundNotice = () => {
  /** Unknown after a failure. */
  let shown: Notice | undefined = { use: undefined, isSilent: false, language: undefined };
  return async ({ use, isSilent }: Pick<Notice, 'use' | 'isSilent'>, button: NoticeButton | undefined) => {
    const notice: Notice = { use, isSilent, language: use && spokenLanguage() };
    if (isEqual(notice, shown)) {
      return;
    }
    shown = notice;
    const { backgroundWork } = platform();
    if (use === undefined) {
      await backgroundWork.end('position');
      return;
    }
    const show = async () => {
      // Another one may be due by now, or none.
      if (shown !== notice) return;
      await backgroundWork.show('position', {
        title: t(LOCATION_CONFIGURATIONS[use].title),
        text: isSilent ? t('poor_gps_signal') : '',
        button: button && { text: t(button.text), onPress: button.action },
      });
    };
    try {
      await retryWithBackoff(TRIES, show);
    } catch (error) {
      devError('No positions will come in the background', error);
      // The next start of the watch tries again: the user may have allowed it by then.
      if (shown === notice) shown = undefined;
    }
  };
};
