import { FlatList, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getQzrDocumentationIsUpdated } from '@/core/settings/selectors';
import { GorlinIcon, GorlinIcons, GorlinListItem, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';
import { useHeader } from '@/ui/screens/useHeader';
import { DocumentRowMiddle } from './DocumentRowMiddle';
import { getQZRDocumentation, type QZRDocument } from './documentationState';
import { markGuideAsRead } from './documentationsSaga';

const open = ({ key, link, label }: QZRDocument) => {
  navigationUtils.navigate('WebViewScreen', { url: link, title: label });
  markGuideAsRead(key);
};

/** The guides to a chartplotter of the QZR family. They are on the phone once it has had time to fetch them. */
const DocumentationListScreen = () => {
  useHeader(t('qzr_user_documentation'));
  const documents = useSelector(getQZRDocumentation);
  const isNew: Partial<Record<string, boolean>> = useSelector(getQzrDocumentationIsUpdated);
  const { Background, UI1Default } = useGorlinTheme().theme.gorlinChips;
  return (
    <FlatList
      data={documents}
      keyExtractor={({ key }) => key}
      initialNumToRender={documents.length}
      style={{ backgroundColor: Background.surface }}
      contentContainerStyle={styles.list}
      renderItem={({ item }) => (
        <>
          {item.separator ? (
            <View style={styles.caption}>
              <GorlinText variant={TextVariant.Label1Regular} color={UI1Default.subOn}>
                {t(item.separator).toUpperCase()}
              </GorlinText>
            </View>
          ) : null}
          <GorlinListItem
            leftComponent={item.leftIcon && <GorlinIcon name={GorlinIcons.Info} color={UI1Default.subOn} />}
            middleComponent={
              <DocumentRowMiddle
                title={item.label}
                description={item.description && t(item.description)}
                isNew={isNew[item.key]}
              />
            }
            rightComponent={<GorlinIcon name={GorlinIcons.ChevronRight} color={UI1Default.subOn} />}
            withDivider={!item.noDivider}
            onPress={() => open(item)}
          />
        </>
      )}
    />
  );
};
export default DocumentationListScreen;

const styles = StyleSheet.create({
  list: { width: '100%', maxWidth: 640, alignSelf: 'center', paddingBottom: 30 },
  caption: { height: 48, paddingLeft: 16, justifyContent: 'center' },
});
