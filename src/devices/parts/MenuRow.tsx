import {
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinListItem,
  GorlinListItemMiddle,
  useGorlinTheme,
} from '@/design';
import { type TextKey, t } from '@/i18n/texts';

interface Props {
  icon: GorlinIconsType;
  title: TextKey;
  tailLabel?: string;
  disabled?: boolean;
  /** Something behind it wants to be seen. */
  showNotification?: boolean;
  onPress: () => void;
}

/** Something that can be done with the device of the page. */
export const MenuRow = ({ icon, title, tailLabel, disabled = false, ...row }: Props) => {
  const { UI1Disabled } = useGorlinTheme().theme.gorlinChips;
  return (
    <GorlinListItem
      {...row}
      disabled={disabled}
      leftComponent={<GorlinIcon name={icon} size={32} />}
      middleComponent={
        <GorlinListItemMiddle isWhole title={t(title)} tailLabel={tailLabel} disabled={disabled} />
      }
      rightComponent={
        <GorlinIcon name={GorlinIcons.ChevronRight} color={disabled ? UI1Disabled.subOn : undefined} />
      }
    />
  );
};
