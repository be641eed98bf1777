import { StyleSheet, View } from 'react-native';
import { store } from '@/core/store/holder';
import { ButtonMode, ButtonTextShape, GorlinButton, GorlinText, TextVariant } from '@/design';
import { hideModal, showModal } from '../modals/modalsState';
import { ModalType } from '../modals/modalTypes';

interface OptionSheetRequest {
  /** All texts are in the user's language. */
  options: readonly string[];
  /** The entry that only closes. */
  cancelButtonIndex: number;
  title?: string;
}

interface Props extends OptionSheetRequest {
  onChoice: (index: number) => void;
}

const Options = ({ options, cancelButtonIndex, title, onChoice }: Props) => (
  <View style={styles.list}>
    {title ? (
      <GorlinText role="heading" variant={TextVariant.Header1} style={styles.title}>
        {title}
      </GorlinText>
    ) : null}
    {options.map((text, index) => (
      <GorlinButton
        key={text}
        text={text}
        mode={index === cancelButtonIndex ? ButtonMode.Outline : ButtonMode.Text}
        shape={ButtonTextShape.Lozenge}
        onPress={() => onChoice(index)}
      />
    ))}
  </View>
);

/** Lets the user pick one of several, and tells which by its index. A press beside the list tells nothing. */
export const showBottomSheetWithOptions = (
  request: OptionSheetRequest,
  onChoice: (index: number) => void,
) => {
  const choose = (index: number) => {
    // Closed first, so that the choice can open the next one.
    store().dispatch(hideModal());
    onChoice(index);
  };
  const children = <Options {...request} onChoice={choose} />;
  store().dispatch(showModal(ModalType.GorlinModal, undefined, { 'aria-label': request.title, children }));
};

const styles = StyleSheet.create({ list: { gap: 4 }, title: { padding: 12, textAlign: 'center' } });
