import { type RouteProp, useRoute } from '@react-navigation/native';
import { ScrollView, StyleSheet } from 'react-native';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getHasUpdatedQZRDocumentation } from '@/core/settings/selectors';
import { GorlinIcon, GorlinIcons, type GorlinIconsType, GorlinListItem, useGorlinTheme } from '@/design';
import { type TextKey, t } from '@/i18n/texts';
import { PaperCategoryTitle } from '@/ui/paper';
import { useHeader } from '@/ui/screens/useHeader';
import { QZR } from '../../device/models';
import { isDevice } from '../../registry/registeredDevicesState';
import { DocumentRowMiddle } from './DocumentRowMiddle';
import { type DocumentKind, DocumentType, documentsOfDevice } from './deviceDocuments';

type Row = [kind: DocumentKind, label: TextKey, description: TextKey | null, icon: GorlinIconsType];

const ROWS: readonly Row[] = [
  [DocumentType.QuickGuide, 'quick_start_guide', 'start_device', GorlinIcons.Info],
  [DocumentType.UserManuals, 'user_manual', 'learn_all', GorlinIcons.SetUp],
  [DocumentType.Installation, 'installation_manual', null, GorlinIcons.Document],
];

/** What there is to read about one of the user's devices. A link from outside brings none, or just a text. */
const ManualsScreen = () => {
  useHeader(t('online_manuals'));
  const { params } = useRoute<RouteProp<{ Manuals?: { device?: unknown } }, 'Manuals'>>();
  const device = isDevice(params?.device) ? params.device : undefined;
  const hasNewGuides = useSelector(getHasUpdatedQZRDocumentation);
  const { Background, UI1Default } = useGorlinTheme().theme.gorlinChips;
  const links = new Map(device ? documentsOfDevice(device) : []);
  const icon = (name: GorlinIconsType) => <GorlinIcon name={name} color={UI1Default.subOn} />;
  return (
    <ScrollView style={{ backgroundColor: Background.surface }} contentContainerStyle={styles.list}>
      <PaperCategoryTitle title={t('user_manual_and_guides').toUpperCase()} containerStyle={styles.title} />
      {device?.properties.model === QZR ? (
        <GorlinListItem
          leftComponent={icon(GorlinIcons.SetUp)}
          middleComponent={<DocumentRowMiddle title={t('qzr_guides')} isNew={hasNewGuides} />}
          rightComponent={icon(GorlinIcons.ChevronRight)}
          onPress={() => navigationUtils.navigate('DocumentationListScreen')}
        />
      ) : (
        ROWS.map(([kind, label, description, name]) => {
          const url = links.get(kind);
          return url ? (
            <GorlinListItem
              key={kind}
              leftComponent={icon(name)}
              middleComponent={
                <DocumentRowMiddle title={t(label)} description={description ? t(description) : undefined} />
              }
              rightComponent={icon(GorlinIcons.ChevronRight)}
              onPress={() => navigationUtils.navigate('WebViewScreen', { url })}
            />
          ) : null;
        })
      )}
    </ScrollView>
  );
};
export default ManualsScreen;

const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: 640, alignSelf: 'center' },
  title: { padding: 16 },
});
