import { useAppDispatch } from '@/core/store/hooks';
import { GorlinIcons } from '@/design';
import { openProcessorSettings } from '../../link/lorvex/settingsPage/settingsPage';
import { MenuRow } from './MenuRow';

/** What only a sailing processor offers that the phone is connected with. */
export const ProcessorRows = () => {
  const dispatch = useAppDispatch();
  return (
    <MenuRow icon={GorlinIcons.Settings} title="settings" onPress={() => dispatch(openProcessorSettings())} />
  );
};
