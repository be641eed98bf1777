import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Keyboard, Pressable, ScrollView, StyleSheet, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { t } from '@/app/texts';
import {
  ButtonTextShape,
  GorlinButton,
  GorlinHeader,
  GorlinIcons,
  GorlinText,
  Input,
  TextVariant,
} from '@/design';
import { ScreenFooter } from './ScreenFooter';
import { ScreenWrapper } from './ScreenWrapper';

export interface TextareaScreenParams {
  /** The title of the screen. */
  label: string;
  placeHolder?: string;
  defaultValue?: string;
  /** Else the text is only read. Opening the screen again changes it and keeps what was typed. */
  isEditMode?: boolean;
  primaryActionLabel?: string;
  primaryAction?: (text: string) => void;
  secondaryActionLabel?: string;
  secondaryAction?: () => void;
  /** Offered to a reader. */
  editAction?: () => void;
  /** Further controls in the header. */
  menuComponent?: ReactNode;
}

const FOCUS_DELAY = 100;
/** The room that the field leaves to the buttons at the foot. */
const FOOTER = 88;

/** A longer text on a screen of its own, to read or to write. */
const TextareaScreen = () => {
  const { params } = useRoute<RouteProp<{ TextareaScreen: TextareaScreenParams }, 'TextareaScreen'>>();
  const { label, placeHolder = t('add_your_notes'), defaultValue = '', isEditMode = true } = params;
  const { primaryAction, editAction, menuComponent } = params;
  const navigation = useNavigation();
  const { bottom } = useSafeAreaInsets();
  const [text, setText] = useState(defaultValue);
  const [height, setHeight] = useState(0);
  const input = useRef<TextInput>(null);

  useLayoutEffect(() => {
    navigation.setOptions({
      header: () => (
        <GorlinHeader expanded title={label} backAction={navigation.goBack} extraActions={menuComponent} />
      ),
    });
  }, [navigation, label, menuComponent]);
  useEffect(() => {
    const timer = setTimeout(() => isEditMode && input.current?.focus(), FOCUS_DELAY);
    return () => clearTimeout(timer);
  }, [isEditMode]);

  if (!isEditMode) {
    return (
      <ScreenWrapper>
        <ScrollView contentContainerStyle={[styles.read, { paddingBottom: FOOTER + bottom }]}>
          <GorlinText variant={TextVariant.BodyRegular}>{text}</GorlinText>
        </ScrollView>
        {editAction ? (
          <View style={[styles.edit, { bottom: bottom + 16 }]}>
            <GorlinButton
              text={t('edit')}
              iconName={GorlinIcons.Edit}
              shape={ButtonTextShape.Lozenge}
              onPress={editAction}
            />
          </View>
        ) : null}
      </ScreenWrapper>
    );
  }
  return (
    <ScreenWrapper>
      <Pressable
        accessible={false}
        tabIndex={-1}
        style={styles.write}
        onPress={Keyboard.dismiss}
        onLayout={({ nativeEvent }) => setHeight(Math.ceil(nativeEvent.layout.height))}
      >
        <Input
          ref={input}
          accessibilityLabel={label}
          placeholder={placeHolder}
          multiline
          style={{ height: Math.max(50, height - FOOTER - 16 - bottom) }}
          value={text}
          onChangeText={setText}
        />
      </Pressable>
      <ScreenFooter
        primaryLabel={params.primaryActionLabel ?? t('save')}
        primaryDisabled={text === ''}
        primaryAction={() => primaryAction?.(text)}
        secondaryLabel={params.secondaryActionLabel}
        secondaryAction={params.secondaryAction}
      />
    </ScreenWrapper>
  );
};
export default TextareaScreen;

const styles = StyleSheet.create({
  read: { padding: 16 },
  edit: { position: 'absolute', right: 16 },
  write: { flex: 1, padding: 16, cursor: 'auto' },
});
