/*
 * Builds the button stories from two factories, one for text buttons and one for icon buttons.
 * Each passes the story's args on first and the fixed props of the story after them, so a fixed
 * shape wins over one among the args.
 */
import { ButtonIconShape, ButtonTextShape, GorlinButton, GorlinIconButton, GorlinIcons } from '@/design';
import type { GorlinIconButtonProps } from '@/design/buttons/GorlinIconButton';
import type { GorlinTextButtonProps } from '@/design/buttons/GorlinTextButton';
import type { Story } from '../browser/story';

/**
 * The text comes last, so the knob decides it; the argument is merely the knob's default.
 */
const textButton =
  (text: string, fixed?: GorlinTextButtonProps): Story =>
  ({ knobs, action: _action, ...button }) => (
    <GorlinButton {...button} {...fixed} text={knobs.text('text', text)} />
  );

const iconButton =
  (fixed?: Partial<GorlinIconButtonProps>): Story =>
  ({ knobs: _knobs, action: _action, ...button }) => (
    <GorlinIconButton {...button} iconName={GorlinIcons.Delete} {...fixed} />
  );

const square = { shape: ButtonIconShape.Square };

export default {
  Rectangle: textButton('Rectangle Button'),
  'Rectangle with leading icon': textButton('Rectangle Button with icon', { iconName: GorlinIcons.Delete }),
  Lozenge: textButton('Lozenge Button', { shape: ButtonTextShape.Lozenge }),
  Square: iconButton(square),
  'Square with label': iconButton({ ...square, label: 'Label' }),
  Round: iconButton(),
  'Round with label': iconButton({ label: 'Label' }),
};
