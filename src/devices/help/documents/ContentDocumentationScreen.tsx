import connectDevices from '@assets/pictures/connect_devices.png';
import { useEffect } from 'react';
import { Image, ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getIsInternetReachable } from '@/core/deviceState/connectivity';
import { isBuiltScreen } from '@/core/navigation/builtScreens';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { useAppDispatch } from '@/core/store/hooks';
import { t } from '@/i18n/texts';
import {
  PaperCategoryTitle,
  PaperFAB,
  PaperIcon,
  PaperProgress,
  PaperText,
  PaperTouchableRipple,
  type ThemeProp,
  withTheme,
} from '@/ui/paper';
import { useHeader } from '@/ui/screens/useHeader';
import { QZR } from '../../device/models';
import type { RegisteredDevice } from '../../device/registeredDevice';
import { getDevices } from '../../registry/fetchDevices';
import { getAllDevices, getIsDevicesLoading } from '../../registry/registrySelectors';
import { openExternalDocumentation } from '../brandPages';
import { DocumentType, documentsOfDevice } from './deviceDocuments';
import { documentOpenedAnalytics, getQZRDocumentation } from './documentationState';

const ADD_ICON = 'ContentDocumentationScreen/ADD_ICON';

interface CardProps {
  title: string;
  /** Without one there is nothing to read. */
  onPress?: () => void;
}

const ContentDocumentationCard = withTheme(function ContentDocumentationCard({
  theme: { colors },
  title,
  onPress,
}: CardProps & ThemeProp) {
  return (
    <View style={styles.place}>
      <PaperTouchableRipple
        style={[styles.card, { backgroundColor: colors.background }]}
        disabled={!onPress}
        onPress={onPress}
      >
        {onPress ? (
          <View style={styles.cardContent}>
            <PaperText style={styles.cardTitle}>{title}</PaperText>
          </View>
        ) : (
          <View style={[styles.cardContent, styles.unavailable]}>
            <PaperIcon name="link-off" size={40} style={styles.dimmed} />
            <View>
              <PaperText style={[styles.cardTitle, styles.dimmed]}>{title}</PaperText>
              <PaperText style={[styles.missing, { color: colors.error }]}>
                {t('devices_documentation_unavailable')}
              </PaperText>
            </View>
          </View>
        )}
      </PaperTouchableRipple>
    </View>
  );
});

const show = (url: string, title: string) => navigationUtils.navigate('WebViewScreen', { url, title });

/** The guides to the newer chartplotters have a list of their own. */
const QZRCards = () => {
  const dispatch = useAppDispatch();
  const link = useSelector(getQZRDocumentation).find(({ key }) => key === 'quickGuides')?.link;
  const title = t(DocumentType.QuickGuide);
  const openGuide = () => {
    if (link) {
      show(link, title);
      dispatch(documentOpenedAnalytics(title));
    }
  };
  return (
    <>
      <ContentDocumentationCard title={title} onPress={openGuide} />
      <ContentDocumentationCard
        title={t('app_guides')}
        onPress={() => navigationUtils.navigate('DocumentationListScreen')}
      />
    </>
  );
};

const DeviceDocuments = ({ device }: { device: RegisteredDevice }) => (
  <>
    <PaperCategoryTitle size="medium" title={device.device_name ?? ''} containerStyle={styles.device} />
    <View style={styles.cards}>
      {device.properties.model === QZR ? (
        <QZRCards />
      ) : (
        documentsOfDevice(device).map(([kind, link]) => (
          <ContentDocumentationCard
            key={kind}
            title={t(kind)}
            onPress={link ? () => show(link, t(kind)) : undefined}
          />
        ))
      )}
    </View>
  </>
);

const ContentDocumentationEmptyState = () => (
  <ScrollView contentContainerStyle={styles.empty}>
    <PaperText style={styles.emptyTitle}>{t('devices_documentation_title')}</PaperText>
    <Image source={connectDevices} style={styles.picture} resizeMode="contain" />
    <PaperText style={styles.emptyText}>{t('devices_documentation_subtitle')}</PaperText>
  </ScrollView>
);

/** What there is to read about each of the user's devices. */
const ContentDocumentationScreen = withTheme(function ContentDocumentationScreen({
  theme: { colors },
}: ThemeProp) {
  useHeader(t('documentation'));
  const dispatch = useAppDispatch();
  const devices = useSelector(getAllDevices);
  const isReachable = useSelector(getIsInternetReachable);
  useEffect(() => {
    if (isReachable) {
      dispatch(getDevices());
    }
  }, [dispatch, isReachable]);
  return (
    <View style={[styles.screen, { backgroundColor: colors.backgroundDark }]}>
      {devices.length > 0 ? (
        <ScrollView contentContainerStyle={styles.list}>
          {devices.map((device) => (
            <DeviceDocuments key={device.local_id} device={device} />
          ))}
          <PaperText
            accessibilityRole="link"
            style={[styles.more, { color: colors.primary }]}
            onPress={openExternalDocumentation}
          >
            {t('devices_documentation_external').toUpperCase()}
          </PaperText>
        </ScrollView>
      ) : (
        <ContentDocumentationEmptyState />
      )}
      <View style={styles.progress}>
        <PaperProgress indeterminate active={useSelector(getIsDevicesLoading)} />
      </View>
      {isBuiltScreen('AddDeviceListScreen') ? (
        <PaperFAB
          testID={ADD_ICON}
          icon="add"
          iconTintColor={colors.background}
          style={styles.add}
          onPress={() => navigationUtils.navigate('AddDeviceListScreen')}
        />
      ) : null}
    </View>
  );
});
export default ContentDocumentationScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  progress: { position: 'absolute', top: 0, left: 0, right: 0 },
  list: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingHorizontal: 8, paddingBottom: 80 },
  device: { paddingHorizontal: 8, paddingVertical: 10 },
  cards: { flexDirection: 'row', flexWrap: 'wrap' },
  place: { width: '50%', padding: 5 },
  card: { height: 168, borderRadius: 2, boxShadow: '0 0 4px rgba(0, 0, 0, 0.3)' },
  cardContent: { flex: 1, padding: 15, justifyContent: 'flex-end' },
  unavailable: { justifyContent: 'space-between' },
  cardTitle: { fontSize: 20 },
  dimmed: { opacity: 0.5 },
  missing: { fontSize: 14 },
  more: { textAlign: 'center', margin: 25 },
  empty: { alignItems: 'center', paddingTop: 62, paddingHorizontal: 16, paddingBottom: 80, gap: 24 },
  emptyTitle: { fontSize: 24, textAlign: 'center' },
  emptyText: { fontSize: 16, textAlign: 'center' },
  picture: { width: 200, height: 200 },
  add: { position: 'absolute', right: 15, bottom: 15 },
});
