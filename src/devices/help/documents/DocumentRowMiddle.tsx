import { StyleSheet, View } from 'react-native';
import { GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { t } from '@/i18n/texts';

interface Props {
  title: string;
  description?: string;
  /** The phone has another version of it than the one that was read last. */
  isNew?: boolean;
}

/** What a row says of a document. */
export const DocumentRowMiddle = ({ title, description, isNew = false }: Props) => {
  const { UI1Default, WarningDefault } = useGorlinTheme().theme.gorlinChips;
  const line = isNew ? t('new_version_available') : description;
  return (
    <View style={styles.column}>
      <GorlinText variant={TextVariant.BodyRegular} numberOfLines={1}>
        {title}
      </GorlinText>
      {line ? (
        <View style={styles.line}>
          {isNew ? <View style={[styles.dot, { backgroundColor: WarningDefault.surface }]} /> : null}
          <GorlinText variant={TextVariant.Label1Regular} color={UI1Default.subOn} numberOfLines={1}>
            {line}
          </GorlinText>
        </View>
      ) : null}
    </View>
  );
};

const styles = StyleSheet.create({
  column: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
