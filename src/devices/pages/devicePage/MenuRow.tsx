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
  subtitle?: string;
  disabled?: boolean;
  /** Something behind it wants to be seen. */
  showNotification?: boolean;
  onPress: () => void;
}

/** Something that can be done with the device of the page. */
export const MenuRow = ({ icon, title, subtitle, disabled, showNotification, onPress }: Props) => (
  <GorlinListItem
    leftComponent={<GorlinIcon name={icon} size={32} />}
    middleComponent={<GorlinListItemMiddle title={t(title)} subtitle={subtitle} disabled={disabled} />}
    rightComponent={<GorlinIcon name={GorlinIcons.ChevronRight} />}
    showNotification={showNotification}
    onPress={disabled ? undefined : onPress}
  />
);
