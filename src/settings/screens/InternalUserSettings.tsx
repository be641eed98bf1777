import { useState } from 'react';
import { StyleSheet } from 'react-native';
import {
  GET_DEBUG_MAVRIN_OTA,
  GET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING,
  SET_DEBUG_MAVRIN_OTA,
  SET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING,
} from '@/core/developer/toggles';
import {
  getCurrentProductUpdateUrl,
  getProductUpdateUrlLabel,
  getProductUpdateUrls,
  setCurrentProductUpdateUrl,
} from '@/devices/updates/manifestAddress';
import {
  GET_UPDATE_CHECK_INTERVAL_IN_MINUTES,
  SET_UPDATE_CHECK_INTERVAL_IN_MINUTES,
} from '@/devices/updates/manifestState';
import { PaperDropdown, PaperToggleItem } from '@/ui/paper';
import { SettingsPanel } from '@/ui/settings/SettingsPanel';

// Only the makers see it, so it speaks English.
const SWITCHES = [
  { title: 'Enable Mavrin OTA Debug', read: GET_DEBUG_MAVRIN_OTA, write: SET_DEBUG_MAVRIN_OTA },
  {
    title: 'Enable Shaking to show redux share',
    read: GET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING,
    write: SET_ENABLE_DEVELOPER_DIALOG_WHEN_SHAKING,
  },
];

const INTERVALS = [1, 10, 60, 1440].map((minutes) => ({
  value: minutes,
  label: minutes > 60 ? `${minutes / 60} hours` : `${minutes} minutes`,
}));
const ADDRESSES = getProductUpdateUrls().map((url) => ({ value: url, label: getProductUpdateUrlLabel(url) }));

/** Settings that last until the application ends. */
export const InternalUserSettings = () => {
  const [areOn, setAreOn] = useState(() => SWITCHES.map(({ read }) => read()));
  const [interval, setInterval] = useState(GET_UPDATE_CHECK_INTERVAL_IN_MINUTES);
  const [address, setAddress] = useState(getCurrentProductUpdateUrl);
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
      <PaperDropdown
        label="Set Product check interval"
        options={INTERVALS}
        value={interval}
        containerStyle={styles.dropdown}
        onChange={(minutes) => {
          SET_UPDATE_CHECK_INTERVAL_IN_MINUTES(minutes);
          setInterval(minutes);
        }}
      />
      <PaperDropdown
        label="Set Product Update Url"
        options={ADDRESSES}
        value={address}
        containerStyle={styles.dropdown}
        onChange={(url) => {
          setCurrentProductUpdateUrl(url);
          setAddress(url);
        }}
      />
    </SettingsPanel>
  );
};

const styles = StyleSheet.create({ dropdown: { marginHorizontal: 15, marginVertical: 12 } });
