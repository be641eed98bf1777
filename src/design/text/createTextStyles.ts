/*
 * Builds a text's styles from its variant and colour, with the theme's `UI1Default.on` when no
 * colour is given, and an underline for links.
 */
import { StyleSheet } from 'react-native';
import type { GorlinChips } from '../theme/chips';
import type { TextVariant } from './TextVariant';
import { typography } from './typography';

export const createTextStyles = (gorlinChips: GorlinChips, variant: TextVariant, color?: string) =>
  StyleSheet.create({
    default: typography[variant],
    color: { color: color ?? gorlinChips.UI1Default.on },
    underlined: { textDecorationLine: 'underline' },
  });
