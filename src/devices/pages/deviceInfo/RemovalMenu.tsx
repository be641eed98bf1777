import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonColor, GorlinCheckbox, GorlinIcons, GorlinModal } from '@/design';
import { t } from '@/i18n/texts';
import { DeviceMenu } from './DeviceMenu';

interface Props {
  /** Whoever is registered as the product's owner may end that too. */
  isOwner: boolean;
  onConfirm: (isOwnerToo: boolean) => void;
}

const RemovalDialog = ({ isOwner, onConfirm, onClose }: Props & { onClose: () => void }) => {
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

/**
 * The way to get rid of a device. The dialog stands beside its menu: an iPhone opens none while another one is there, and
 * what changes on the screen below changes before the header does.
 */
export const RemovalMenu = (removal: Props) => {
  const [isOpen, setOpen] = useState(false);
  const title = t('device_info_screen.general_device.remove_device');
  return (
    <>
      <DeviceMenu
        items={[{ iconName: GorlinIcons.Delete, title, onPress: () => setOpen(true) }]}
        color={ButtonColor.UI1}
      />
      {isOpen ? <RemovalDialog {...removal} onClose={() => setOpen(false)} /> : null}
    </>
  );
};

const styles = StyleSheet.create({ choice: { paddingHorizontal: 24, paddingBottom: 20 } });
