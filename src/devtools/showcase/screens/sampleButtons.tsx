/*
 * Makes the sample buttons of the guide and panel stories in two steps: looks gives text, style
 * and a shared disabled knob, then toButton adds an onPress that reports under a name chosen by
 * style. sampleButtons returns the three as they are, while writtenButtons first passes them
 * through a knob.
 */
import { BottomPanel } from '@/ui/guide/BottomPanel';
import { ButtonStyleType, type GuideButton } from '@/ui/guide/guideButton';
import type { StoryArgs } from '../browser/story';

type Look = Required<Omit<GuideButton, 'onPress'>>;

/** One of each style. */
const looks = ({ knobs }: StoryArgs) => {
  const disabled = knobs.yesNo('disabled', false);
  const look = (text: string, style: ButtonStyleType): Look => ({ text, style, disabled });
  return [
    look('Button1', ButtonStyleType.primary),
    look('Button2', ButtonStyleType.secondary),
    look('Button3', ButtonStyleType.inverted),
  ] as const;
};

const REPORTS: Readonly<Record<ButtonStyleType, string>> = {
  [ButtonStyleType.primary]: 'PrimaryButtonOnPress',
  [ButtonStyleType.secondary]: 'SecondaryButtonOnPress',
  [ButtonStyleType.inverted]: 'TertiaryButtonOnPress',
};
/**
 * The handler is added after the list has come back from the knob, so the knob holds plain data
 * and a button reports under the style it has by then.
 */
const toButton =
  ({ action }: StoryArgs) =>
  (look: Look): GuideButton => ({ ...look, onPress: action(REPORTS[look.style]) });

export const sampleButtons = (args: StoryArgs) => {
  const [first, second, third] = looks(args);
  const button = toButton(args);
  return { first: button(first), second: button(second), third: button(third) };
};

/** So many of them, until the developer writes others. */
export const writtenButtons = (args: StoryArgs, count: number) => {
  const [first, second, third] = looks(args);
  // A count of 2 gives first and second; 5 gives first, second, third, first, second. Five is also
  // the most there can be, as only four are here to slice from.
  const further = [second, third, first, second].slice(0, count - 1);
  return args.knobs.list('buttons', [first, ...further]).map(toButton(args));
};

export const samplePanel = (args: StoryArgs, count: number, isHorizontal = false) => (
  <BottomPanel
    hint={args.knobs.text('hint', 'give users some hints')}
    buttons={writtenButtons(args, count)}
    isHorizontal={isHorizontal}
  />
);
