export { GorlinFontIcons } from './fontIcons';
export { GorlinIcon, type GorlinIconProps } from './GorlinIcon';
export { GorlinIcons, type GorlinIconsType, IllustrationIcons, MultiColorIcons } from './gorlinIcons';
export { iconFace } from './iconFace';
