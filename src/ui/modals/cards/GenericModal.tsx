import { isAction } from '@reduxjs/toolkit';
import { StyleSheet } from 'react-native';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { store } from '@/core/store/holder';
import { GorlinModal } from '@/design';
import { t } from '@/i18n/texts';
import { type ButtonAction, ButtonType, type ModalButton } from '../modalParams';
import { useHideModal } from '../useHideModal';

interface Props {
  title?: string;
  description?: string;
  extraButtons?: ModalButton[];
  verticalAlignment?: boolean;
}

const runAction = (action: ButtonAction) => {
  const result = action();
  if (typeof result === 'function') {
    store().dispatch(result);
  } else if (isAction(result)) {
    store().dispatch(result);
  }
};

/** What a button does once the modal is gone, so that it may open the next one. */
const press = (button: ModalButton) => {
  if (button.type === ButtonType.REDIRECT) {
    navigationUtils.navigate(button.routeName);
  } else if (button.type === ButtonType.CLOSE_BACK) {
    navigationUtils.goBack();
  } else if (button.type === ButtonType.ACTION) {
    runAction(button.action);
    if (button.onCloseBack) {
      navigationUtils.goBack();
    }
  }
};

const labelOf = (button: ModalButton | undefined) => button && (button.buttonText || t('close'));

export const GenericModal = ({ title, description, extraButtons = [], verticalAlignment }: Props) => {
  const [first = { type: ButtonType.CLOSE }, second] = extraButtons;
  const primary = second ?? first;
  const secondary = second && first;
  return (
    <GorlinModal
      title={title}
      description={description}
      primaryActionLabel={labelOf(primary)}
      secondaryActionLabel={labelOf(secondary)}
      onPrimaryAction={() => press(primary)}
      onSecondaryAction={() => secondary && press(secondary)}
      onClose={useHideModal()}
      actionsVerticalAlignment={verticalAlignment}
      innerStyle={styles.card}
      textContainerStyle={styles.texts}
    />
  );
};

const styles = StyleSheet.create({ card: { padding: 24 }, texts: { padding: 0, paddingBottom: 0 } });
