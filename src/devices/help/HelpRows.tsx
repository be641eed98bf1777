import {
  GorlinIcon,
  GorlinIcons,
  type GorlinIconsType,
  GorlinListItem,
  GorlinListItemMiddle,
  ListItemSize,
} from '@/design';

export interface HelpOption {
  title: string;
  subtitle?: string;
  icon?: GorlinIconsType;
  /** There is something new behind it. */
  showNotification?: boolean;
  onPress?: () => void;
}

/** Where a screen of the help leads to, below each other. */
export const HelpRows = ({ options }: { options: readonly HelpOption[] }) =>
  options.map(({ title, subtitle, icon, showNotification, onPress }, index) => (
    <GorlinListItem
      // biome-ignore lint/suspicious/noArrayIndexKey: two documents may have one title
      key={`${title}${index}`}
      size={ListItemSize.Medium}
      leftComponent={icon && <GorlinIcon name={icon} size={32} />}
      middleComponent={<GorlinListItemMiddle title={title} subtitle={subtitle} />}
      rightComponent={onPress && <GorlinIcon name={GorlinIcons.ChevronRight} />}
      withDivider={index < options.length - 1 && (icon ? 'left64' : true)}
      showNotification={showNotification}
      onPress={onPress}
    />
  ));
