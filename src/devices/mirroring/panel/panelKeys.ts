import { GorlinIcons, type GorlinIconsType } from '@/design';
import type { TextKey } from '@/i18n';
import { HardwareKey, type KeyRecord } from '@/platform/mirroring/mirroring';

export const MFDBrand = {
  Unbranded: 'Unbranded',
  Dovrak: 'Dovrak',
  Brivel: 'Brivel',
  Caldrin: 'Caldrin',
} as const;
export type MFDBrand = keyof typeof MFDBrand;

/** The brand that stands in what the unit says of itself. */
export const getMFDBrandFromMfd = (text: string): MFDBrand => {
  const found = ([MFDBrand.Brivel, MFDBrand.Caldrin, MFDBrand.Dovrak] as const).find((brand) =>
    text.toUpperCase().includes(brand.toUpperCase()),
  );
  return found ?? MFDBrand.Unbranded;
};

const plainIcons = {
  controls: GorlinIcons.DisplayTouch,
  custom: GorlinIcons.Favourites,
  enter: GorlinIcons.Tick,
  exit: GorlinIcons.Cross,
  logout: GorlinIcons.Logout,
  menu: GorlinIcons.MenuHamburger,
  mob: GorlinIcons.ManOverboard,
  page: GorlinIcons.Page,
  placeholder: GorlinIcons.Placeholder,
  power: GorlinIcons.Power,
  waypoint: GorlinIcons.AddLocation,
  zoomin: GorlinIcons.Add,
  zoomout: GorlinIcons.Minus,
} satisfies Record<string, GorlinIconsType>;
type Role = keyof typeof plainIcons;
type Icons = Readonly<Record<Role, GorlinIconsType>>;

/** As they are printed on the keys of these makers. */
const otherIcons: Icons = {
  ...plainIcons,
  enter: GorlinIcons.Return,
  mob: GorlinIcons.Swimmer,
  page: GorlinIcons.MenuWaffle,
  waypoint: GorlinIcons.Pin,
};

export const getIcons = (brand: MFDBrand): Icons =>
  brand === MFDBrand.Dovrak || brand === MFDBrand.Caldrin ? otherIcons : plainIcons;

interface PanelKey {
  icon: Role;
  label: TextKey;
}

/** The keys in their order on the panel. */
const KEYS: Readonly<Partial<Record<HardwareKey, PanelKey>>> = {
  ZOOMIN: { icon: 'zoomin', label: 'zoom_in' },
  ZOOMOUT: { icon: 'zoomout', label: 'zoom_out' },
  PAGE: { icon: 'page', label: 'unit_key_page' },
  MENU: { icon: 'menu', label: 'menu' },
  WAYPOINT: { icon: 'waypoint', label: 'waypoint' },
  POWER: { icon: 'power', label: 'unit_key_power' },
  MOB: { icon: 'mob', label: 'unit_key_mob' },
  USER_FUNC: { icon: 'custom', label: 'unit_key_custom' },
  MARK: { icon: 'waypoint', label: 'waypoint' },
};
const ORDER = Object.keys(KEYS);

/** Some units have no such key, and all understand it. */
const PAGE: KeyRecord = { key: HardwareKey.PAGE, code: 25 };
const UNSUPPORTED: readonly HardwareKey[] = [HardwareKey.GOTO, HardwareKey.CANCEL, HardwareKey.ENTER];

/** Of a unit's keys those that the panel shows. One that isn't known here comes first. */
export const keysOfPanel = (keys: readonly KeyRecord[]) =>
  [...keys, ...(keys.some(({ key }) => key === PAGE.key) ? [] : [PAGE])]
    .filter(({ key }) => !UNSUPPORTED.includes(key))
    .sort((one, other) => ORDER.indexOf(one.key) - ORDER.indexOf(other.key));

export const panelKeyOf = (key: HardwareKey): PanelKey =>
  KEYS[key] ?? { icon: 'placeholder', label: 'unit_key_custom' };
