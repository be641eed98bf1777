import { memo, type ReactNode } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GorlinIcon, GorlinIcons, GorlinText, TextVariant, useGorlinTheme } from '@/design';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { i18n } from '@/i18n/texts';
import { getFormattedDate } from '@/measures/readable';
import { PaperIconDropdown } from '@/ui/paper';
import type { CommentAuthor } from '../partner/partnerPlace';

// Who has written a review, and what can be done with it.

const Avatar = ({ imageUrl, size }: { imageUrl?: string; size: number }) => {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const dimmed = usePictureStyle();
  const round = { width: size, height: size, borderRadius: size / 2, backgroundColor: surface };
  return imageUrl ? (
    <Image
      source={{ uri: imageUrl }}
      resizeMethod="resize"
      accessibilityIgnoresInvertColors
      style={[round, dimmed]}
    />
  ) : (
    <View style={[styles.nobody, round]}>
      <GorlinIcon name={GorlinIcons.Account} size={size / 2} />
    </View>
  );
};

export interface ReviewMenu {
  /** Keys of the entries' texts. Without them there is no menu. */
  actionItems?: readonly string[];
  actionIcon?: 'dots-vertical';
  onActionPress?: (item: string) => void;
}

const Menu = ({ actionItems, actionIcon = 'dots-vertical', onActionPress = () => {} }: ReviewMenu) =>
  actionItems ? (
    <PaperIconDropdown primaryIcon={actionIcon} items={actionItems} I18n={i18n} onPress={onActionPress} />
  ) : null;

interface RowProps extends ReviewMenu {
  imageUrl?: string;
  avatar: number;
  containerStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const WriterRow = ({ imageUrl, avatar, containerStyle, children, ...menu }: RowProps) => (
  <View style={[styles.row, containerStyle]}>
    <Avatar imageUrl={imageUrl} size={avatar} />
    <View style={styles.texts}>{children}</View>
    <Menu {...menu} />
  </View>
);

interface HeaderProps extends ReviewMenu {
  imageUrl?: string;
  title: string;
  subtitle: string;
  containerStyle?: StyleProp<ViewStyle>;
}

export const ReviewHeader = memo(function ReviewHeader({ title, subtitle, ...row }: HeaderProps) {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <WriterRow avatar={40} {...row}>
      <GorlinText variant={TextVariant.BodyMedium} numberOfLines={1}>
        {title}
      </GorlinText>
      <GorlinText variant={TextVariant.Label1Regular} color={subOn} numberOfLines={1}>
        {subtitle}
      </GorlinText>
    </WriterRow>
  );
});

interface DetailsProps extends ReviewMenu {
  imageUrl?: string;
  authorName: string;
  boat?: CommentAuthor['boat'];
  updated_at?: string;
  containerStyle?: StyleProp<ViewStyle>;
}

const boatDetails = ({ type, length }: NonNullable<CommentAuthor['boat']>) =>
  [type && ` | ${type}`, length && ` - ${length}m`].filter(Boolean).join('');

/** The same with the writer's boat. */
export const UserAvatarAndDetails = memo(function UserAvatarAndDetails({
  authorName,
  boat,
  updated_at = '',
  ...row
}: DetailsProps) {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return (
    <WriterRow avatar={54} {...row}>
      <View style={styles.line}>
        <GorlinText variant={TextVariant.BodyBold} numberOfLines={1} style={styles.name}>
          {authorName}
        </GorlinText>
        <GorlinText variant={TextVariant.Label1Regular} color={subOn} numberOfLines={1} style={styles.date}>
          {`- ${getFormattedDate(updated_at)}`}
        </GorlinText>
      </View>
      {boat ? (
        <GorlinText variant={TextVariant.Label1Regular} numberOfLines={1}>
          <GorlinText variant={TextVariant.Label1Bold}>{boat.name ?? ''}</GorlinText>
          {boatDetails(boat)}
        </GorlinText>
      ) : null}
    </WriterRow>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 16, height: 64 },
  texts: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  name: { flexShrink: 1 },
  date: { flexShrink: 0 },
  nobody: { alignItems: 'center', justifyContent: 'center' },
});
