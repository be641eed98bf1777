/*
 * Maps each illustration and multicolour icon to its SVG text, by the icon's value and not its
 * key. The Record type makes the compiler ask for an entry for every name. All four rotation
 * markers share one drawing: what tells them apart is the pointer colour, which colorMarker picks
 * by name.
 */
import {
  bookmarkIcon,
  ipCameraIcon,
  reorderHandleIcon,
  savedBookmarkIcon,
  transferIcon,
} from './drawings/actionIcons';
import { moonDrawings } from './drawings/moon';
import { rotationMarker } from './drawings/rotationMarker';
import { mutedIcon, signalIcon, soundOffIcon, volumeIcon, wifiIcon } from './drawings/stateIcons';
import { weatherDrawings } from './drawings/weather';
import type { IllustrationIconName, MultiColorIconName } from './gorlinIcons';

/**
 * Leaves the font icons out, so a GorlinIconsType has to be narrowed before it can index the
 * table.
 */
export type SvgIconName = IllustrationIconName | MultiColorIconName;

/** The SVG text of every icon that the icon font can't hold. */
export const svgIconTable: Readonly<Record<SvgIconName, string>> = {
  ...moonDrawings,
  ...weatherDrawings,
  'rotation-marker-user': rotationMarker,
  'rotation-marker-north': rotationMarker,
  'rotation-marker-course': rotationMarker,
  'rotation-marker-heading': rotationMarker,
  'wifi-low': wifiIcon(1),
  'wifi-medium': wifiIcon(2),
  'signal-low': signalIcon(1),
  'signal-medium': signalIcon(2),
  'volume-min': volumeIcon(1),
  'volume-mute': mutedIcon,
  'volume-unmute': soundOffIcon,
  'volume-zero': volumeIcon(0),
  transfer: transferIcon,
  bookmark: bookmarkIcon,
  'saved-bookmark': savedBookmarkIcon,
  'ip-camera': ipCameraIcon,
  'reorder-handle': reorderHandleIcon,
};
