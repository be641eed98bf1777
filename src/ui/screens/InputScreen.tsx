import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, type TextInput } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '@/app/texts';
import { GorlinHeader, Input } from '@/design';
import { ScreenFooter } from './ScreenFooter';
import { ScreenWrapper } from './ScreenWrapper';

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

const FOCUS_DELAY = 100;
/** The room that a tall field leaves to the buttons at the foot, and to the line under itself. */
const FOOTER = 104;
const HELPER = 28;

/** Edits one text on a screen of its own. Only saving gives it back. */
const InputScreen = () => {
  const { params } = useRoute<RouteProp<{ InputScreen: InputScreenParams }, 'InputScreen'>>();
  const { label, placeHolder = '', defaultValue, isMultiline = true, maxLength = 0, minLength = -1 } = params;
  const { maxInputLength, onSave } = params;
  const navigation = useNavigation();
  const { bottom } = useSafeAreaInsets();
  const [text, setText] = useState(defaultValue ?? '');
  const [isTooShort, setIsTooShort] = useState(text.length < minLength);
  const [height, setHeight] = useState(0);
  const input = useRef<TextInput>(null);

  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => <GorlinHeader expanded title={label} closeAction={navigation.goBack} />,
    });
  }, [navigation, label]);
  useEffect(() => {
    const timer = setTimeout(() => input.current?.focus(), FOCUS_DELAY);
    return () => clearTimeout(timer);
  }, []);

  const change = (next: string) => {
    setIsTooShort(next.length <= minLength);
    if (!maxLength || next.length <= maxLength) {
      setText(next);
    }
  };
  const save = () => {
    onSave?.(text);
    navigation.goBack();
  };

  return (
    <ScreenWrapper>
      <Pressable
        accessible={false}
        tabIndex={-1}
        style={styles.body}
        onPress={Keyboard.dismiss}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height - FOOTER - bottom)}
      >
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
      </Pressable>
      <ScreenFooter
        primaryLabel={t('save')}
        primaryDisabled={isTooShort}
        primaryAction={save}
        secondaryAction={navigation.goBack}
      />
    </ScreenWrapper>
  );
};
export default InputScreen;

const styles = StyleSheet.create({ body: { flex: 1, padding: 16, cursor: 'auto' } });
