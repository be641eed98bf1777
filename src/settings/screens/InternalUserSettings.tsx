import { useState } from 'react';
import {
  GET_DEBUG_MAVRIN_OTA,
  GET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING,
  SET_DEBUG_MAVRIN_OTA,
  SET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING,
} from '@/core/developer/toggles';
import { PaperToggleItem } from '@/ui/paper';
import { SettingsPanel } from '@/ui/settings/SettingsPanel';

// Only the makers see it, so it speaks English.
const SWITCHES = [
  { title: 'Enable Mavrin OTA Debug', read: GET_DEBUG_MAVRIN_OTA, write: SET_DEBUG_MAVRIN_OTA },
  {
    title: 'Shake the phone to show the developer share screen',
    read: GET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING,
    write: SET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING,
  },
];

/** Switches that last until the application ends. */
export const InternalUserSettings = () => {
  const [areOn, setAreOn] = useState(() => SWITCHES.map(({ read }) => read()));
  return (
    <SettingsPanel title="Setting for internal user">
      {SWITCHES.map(({ title, write }, index) => (
        <PaperToggleItem
          key={title}
          title={title}
          checked={areOn[index]}
          onPress={() => {
            write(!areOn[index]);
            setAreOn(SWITCHES.map(({ read }) => read()));
          }}
        />
      ))}
    </SettingsPanel>
  );
};
