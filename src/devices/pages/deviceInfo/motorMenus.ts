import type { AppThunk } from '@/core/store/types';
import { GorlinIcons } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { tell } from '@/ui/modals/tell';
import { bridge, succeeds } from '../../link/motors/motorBridge';
import { motorLinks } from '../../link/motors/motorLinks';
import { getMotorTransfer, tellUnstoppable } from '../../updates/motors/newerMotorUpdate';

interface Order {
  title: TextKey;
  description: TextKey;
  /** On the button that sends it. */
  confirm: TextKey;
  failure: TextKey;
  /** Answers whether the motor has taken it. */
  send: () => Promise<boolean>;
}

const askAndSend =
  (address: string, { title, description, confirm, failure, send }: Order): AppThunk =>
  (dispatch) => {
    // Half of its firmware would be all that it has.
    if (getMotorTransfer().address === address) {
      dispatch(tellUnstoppable());
      return;
    }
    const order = async () => {
      // It may have gone while the user read.
      if (motorLinks().connected.includes(address) && !(await send())) {
        dispatch(tell({ title: 'something_went_wrong', description: failure }));
      }
    };
    dispatch(
      tell({
        title,
        description,
        primaryActionLabel: confirm,
        secondaryActionLabel: 'close',
        onPrimaryAction: order,
      }),
    );
  };

const RESET = 'device_info_screen.dravel_kebab_menu.confirmation_reset_button';

/** Sets a newer trolling motor back to how it was sold. */
const resetMotor = (address: string) =>
  askAndSend(address, {
    title: 'device_info_screen.dravel_kebab_menu.motor.reset_motor',
    description: 'device_info_screen.dravel_kebab_menu.motor.reset_motor_info',
    confirm: RESET,
    failure: 'device_info_screen.dravel_kebab_menu.motor.reset_motor_error',
    send: () => bridge.setRestoreDefaults([address, 0]),
  });

const resetPeripheral = (address: string, index: number) =>
  askAndSend(address, {
    title: 'device_info_screen.dravel_kebab_menu.peripheral.reset_peripheral',
    description: 'device_info_screen.dravel_kebab_menu.peripheral.reset_peripheral_info',
    confirm: RESET,
    failure: 'device_info_screen.dravel_kebab_menu.peripheral.reset_peripheral_error',
    // 0 is the motor itself.
    send: () => bridge.setRestoreDefaults([address, index + 1]),
  });

const unpairPeripheral = (address: string, index: number) =>
  askAndSend(address, {
    title: 'device_info_screen.dravel_kebab_menu.peripheral.unpair_device',
    description: 'device_info_screen.dravel_kebab_menu.peripheral.unpair_device_info',
    confirm: 'device_info_screen.dravel_kebab_menu.peripheral.confirmation_unpair_button',
    failure: 'device_info_screen.dravel_kebab_menu.peripheral.unpair_error',
    send: () => succeeds((onError) => bridge.removePeripheral([address, index], onError)),
  });

/** What can be done with a newer trolling motor, and with what is attached to it. */
export const motorMenus = (address: string, dispatch: (order: AppThunk) => void) => ({
  device: [
    {
      title: t('device_info_screen.dravel_kebab_menu.motor.reset_motor'),
      onPress: () => dispatch(resetMotor(address)),
    },
  ],
  getPeripheralsMenuItems: (index: number) => [
    {
      iconName: GorlinIcons.Retry,
      title: t('device_info_screen.dravel_kebab_menu.peripheral.reset_peripheral'),
      onPress: () => dispatch(resetPeripheral(address, index)),
    },
    {
      iconName: GorlinIcons.Unlink,
      title: t('device_info_screen.dravel_kebab_menu.peripheral.unpair_device'),
      onPress: () => dispatch(unpairPeripheral(address, index)),
    },
  ],
});
