import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { Input } from '@/design';
import { t } from '@/i18n/texts';
import { FieldHeader, FieldScreen } from './FieldScreen';
import { ScreenFooter } from './ScreenFooter';
import { useFocusSoon } from './useFocusSoon';

export interface InputScreenParams {
  /** The title of the screen. */
  label: string;
  placeHolder?: string;
  defaultValue?: string;
  isMultiline?: boolean;
  /** A longer text isn't taken. 0 takes any. */
  maxLength?: number;
  /** A text that is edited needs more than this to be saved; the first one, as much. */
  minLength?: number;
  /** The field itself takes no more, and says so. */
  maxInputLength?: number;
  onSave?: (text: string) => void;
}

/** The room that a tall field leaves to the line under itself. */
const HELPER = 28;

/** Edits one text on a screen of its own. Only saving gives it back. */
const InputScreen = () => {
  const { params } = useRoute<RouteProp<{ InputScreen: InputScreenParams }, 'InputScreen'>>();
  const { label, placeHolder = '', defaultValue, isMultiline = true, maxLength = 0, minLength = -1 } = params;
  const { maxInputLength, onSave } = params;
  const navigation = useNavigation();
  const [text, setText] = useState(defaultValue ?? '');
  const [isTooShort, setIsTooShort] = useState(text.length < minLength);
  const input = useFocusSoon();

  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => <FieldHeader title={label} closeAction={navigation.goBack} />,
    });
  }, [navigation, label]);

  const change = (next: string) => {
    if (!maxLength || next.length <= maxLength) {
      setIsTooShort(next.length <= minLength);
      setText(next);
    }
  };
  const save = () => {
    onSave?.(text);
    navigation.goBack();
  };

  return (
    <FieldScreen
      field={(height) => (
        <Input
          ref={input}
          accessibilityLabel={label}
          placeholder={placeHolder}
          multiline={isMultiline}
          style={isMultiline && { height: Math.max(50, maxInputLength ? height - HELPER : height) }}
          value={text}
          maxLength={maxInputLength}
          helperText={maxInputLength ? t('characters_limit', { number: maxInputLength }) : undefined}
          onChangeText={change}
        />
      )}
      footer={
        <ScreenFooter
          primaryLabel={t('save')}
          primaryDisabled={isTooShort}
          primaryAction={save}
          secondaryAction={navigation.goBack}
        />
      }
    />
  );
};
export default InputScreen;
