import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GorlinCheckbox, GorlinModal } from '@/design';
import { t } from '@/i18n/texts';

interface Props {
  /** Whoever is registered as the product's owner may end that too. */
  isOwner: boolean;
  onConfirm: (isOwnerToo: boolean) => void;
  onClose: () => void;
}

export const RemovalDialog = ({ isOwner, onConfirm, onClose }: Props) => {
  const [isOwnerToo, setOwnerToo] = useState(false);
  return (
    <GorlinModal
      title={t('are_you_sure')}
      description={t(
        isOwner
          ? 'device_info_screen.remove_device_owner_description'
          : 'device_info_screen.remove_device_not_owner_description',
      )}
      primaryActionLabel={t('delete')}
      onPrimaryAction={() => onConfirm(isOwnerToo)}
      secondaryActionLabel={t('cancel')}
      onClose={onClose}
    >
      {isOwner ? (
        <View style={styles.choice}>
          <GorlinCheckbox
            text={t('device_info_screen.remove_device_owner_checkbox')}
            value={isOwnerToo}
            onPress={setOwnerToo}
          />
        </View>
      ) : null}
    </GorlinModal>
  );
};

const styles = StyleSheet.create({ choice: { paddingHorizontal: 24, paddingBottom: 20 } });
