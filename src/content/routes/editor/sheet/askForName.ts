import { navigationUtils } from '@/core/navigation/navigationUtils';
import { t } from '@/i18n/texts';
import type { InputScreenParams } from '@/ui/screens/InputScreen';

/** Lets the user name the route or one of its points. */
export const askForName = (placeHolder: string, defaultValue: string, onSave: (name: string) => void) => {
  const params: InputScreenParams = {
    label: t('routing_editor_rename'),
    placeHolder,
    defaultValue,
    isMultiline: false,
    minLength: 1,
    onSave,
  };
  navigationUtils.navigate('InputScreen', params);
};
