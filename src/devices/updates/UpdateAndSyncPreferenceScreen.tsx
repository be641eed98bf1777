import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import {
  AUTO_DOWNLOAD_ALL,
  AUTO_DOWNLOAD_CHEAP_NET,
  AUTO_DOWNLOAD_NEVER,
  SOFTWARE_UPDATE_AUTO_DOWNLOAD,
} from '@/core/remoteFlags/flags';
import { getRemoteScreenConfig } from '@/core/remoteFlags/remoteFlags';
import { chooseConfigValues } from '@/core/remoteFlags/remoteFlagsState';
import { useAppDispatch } from '@/core/store/hooks';
import type { RootState } from '@/core/store/types';
import {
  GorlinCheckbox,
  GorlinHeader,
  GorlinListItem,
  GorlinListItemMiddle,
  GorlinRadioButton,
  ListItemSize,
} from '@/design';
import { t } from '@/i18n/texts';
import { TrollingMotorGuideScreen } from '@/ui/guide/TrollingMotorGuideScreen';

const WAYS = [
  { key: AUTO_DOWNLOAD_CHEAP_NET, label: 'only_use_wifi', detail: 'only_use_wifi_detail' },
  { key: AUTO_DOWNLOAD_ALL, label: 'use_cellular_when_no_wifi', detail: 'use_cellular_when_no_wifi_detail' },
] as const;

const getPreference = (state: RootState) => getRemoteScreenConfig(state)[SOFTWARE_UPDATE_AUTO_DOWNLOAD];

/** Whether new software for the user's devices is fetched by itself, and over which connections. */
const UpdateAndSyncPreferenceScreen = () => {
  const dispatch = useAppDispatch();
  const preference = useSelector(getPreference);
  const isOn = preference !== undefined && preference !== AUTO_DOWNLOAD_NEVER;
  const choose = (value: string) => {
    if (value !== preference) dispatch(chooseConfigValues({ [SOFTWARE_UPDATE_AUTO_DOWNLOAD]: value }));
  };
  const toggle = () => choose(isOn ? AUTO_DOWNLOAD_NEVER : AUTO_DOWNLOAD_CHEAP_NET);
  const label = t('auto_download_software_update');
  return (
    <View style={styles.screen}>
      <GorlinHeader title={t('updates_and_syncing')} backAction={navigationUtils.goBack} />
      <TrollingMotorGuideScreen
        title={t('edit_preferences')}
        contentStyle={styles.list}
        secondaryButton={{ text: t('cancel'), onPress: navigationUtils.goBack }}
      >
        <GorlinListItem
          size={ListItemSize.Large}
          middleComponent={
            <GorlinListItemMiddle
              isWhole
              title={label}
              subtitle={t('auto_download_software_update_detail')}
            />
          }
          rightComponent={<GorlinCheckbox value={isOn} accessibilityLabel={label} onPress={toggle} />}
          onPress={toggle}
        />
        {isOn
          ? WAYS.map((way) => (
              <GorlinListItem
                key={way.key}
                size={ListItemSize.Large}
                middleComponent={
                  <GorlinListItemMiddle isWhole title={t(way.label)} subtitle={t(way.detail)} />
                }
                rightComponent={
                  <GorlinRadioButton
                    isInRow
                    value={preference === way.key}
                    accessibilityLabel={t(way.label)}
                    onPress={() => choose(way.key)}
                  />
                }
                onPress={() => choose(way.key)}
              />
            ))
          : null}
      </TrollingMotorGuideScreen>
    </View>
  );
};
export default UpdateAndSyncPreferenceScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { alignItems: 'stretch', marginHorizontal: -16 },
});
