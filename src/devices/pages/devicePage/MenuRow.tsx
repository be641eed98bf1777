import {
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinListItem,
  GorlinListItemMiddle,
} from '@/design';
import { type TextKey, t } from '@/i18n/texts';

interface Props {
  icon: GorlinIconsType;
  title: TextKey;
  onPress: () => void;
}

/** Something that can be done with the device of the page. */
export const MenuRow = ({ icon, title, onPress }: Props) => (
  <GorlinListItem
    leftComponent={<GorlinIcon name={icon} size={32} />}
    middleComponent={<GorlinListItemMiddle title={t(title)} />}
    rightComponent={<GorlinIcon name={GorlinIcons.ChevronRight} />}
    onPress={onPress}
  />
);
