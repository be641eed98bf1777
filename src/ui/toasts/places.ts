import { isPositive, type ShownToast } from './toastContent';

/** Between the upper edges of two cards of the pile, and of the spread list. */
export const overlapPos = 8;
export const flatPos = 100;
/** So far below the pile's last edge lies what is no part of it. */
const BELOW_PILE = 90;
/** All further cards lie at the last of these places. */
const PLACES = 20;

/** For a sort that keeps the order of equals: of two with the same priority the later one lies in front. */
export const sortToasts = (one: Pick<ShownToast, 'priority'>, other: Pick<ShownToast, 'priority'>) =>
  other.priority - one.priority;

export interface Place {
  /** Where a card comes in, below all others. */
  initial: number;
  /** Where it rests. */
  final: number;
}

interface Stack {
  count: number;
  isExpanded: boolean;
  /** Of the screen. */
  height: number;
}

/** On a phone on its side the list draws together: the most urgent card lies last, and would be out of reach. */
const stepOf = ({ count, isExpanded, height }: Stack) =>
  isExpanded ? Math.min(flatPos, (height - flatPos) / Math.min(count, PLACES)) : overlapPos;

/** The upper edges of one card of the stack, counted from the back. */
export const placeOf = (toast: ShownToast, index: number, stack: Stack): Place => {
  const { count, isExpanded } = stack;
  const step = stepOf(stack);
  const final = step * (Math.min(index, PLACES - 1) + 1);
  const initial = count > 1 ? step * count + (isExpanded ? 0 : BELOW_PILE) : final;
  // In the list every card has room; on the pile a confirmation would hide behind the others until it goes.
  return { initial, final: isPositive(toast) && !isExpanded ? initial : final };
};
