import type { ReactNode } from 'react';
import type { GorlinTextButtonProps } from '@/design/buttons/GorlinTextButton';
import type { GorlinTheme } from '@/design/theme/themes';
import type { ActionLogger } from './actionLog';
import type { Knobs } from './knobs';

type ButtonOptions = Pick<
  GorlinTextButtonProps,
  'color' | 'size' | 'mode' | 'shadowElevation' | 'disabled' | 'onPress'
>;

/** What a story is drawn with. Everything but the knobs and the actions comes from decorators. */
export interface StoryArgs extends ButtonOptions {
  /** What the developer may change while looking at the story. */
  knobs: Knobs;
  /** Makes a handler whose calls are listed under its name. */
  action: ActionLogger;
  theme: GorlinTheme;
}

export type Story = (args: StoryArgs) => ReactNode;

/** Draws something around a story, or hands it more to be drawn with. */
export type Decorator = (story: (added?: Partial<StoryArgs>) => ReactNode, args: StoryArgs) => ReactNode;

/** The first decorator is the outermost. What one adds reaches everything inside it. */
export const decorate = (story: Story, decorators: readonly Decorator[]): Story =>
  decorators.reduceRight<Story>(
    (inner, decorator) => (args) => decorator((added) => inner({ ...args, ...added }), args),
    story,
  );

export interface StoryGroup {
  name: string;
  decorators: readonly Decorator[];
  /** The names of the stories, in order. */
  stories: readonly string[];
  /** Fetches the stories when the first one is opened. */
  load: (name: string) => Promise<Story>;
}

/** The names stand here and in the file of the stories; they are checked against each other. */
export const group = <Name extends string>(
  name: string,
  decorators: readonly Decorator[],
  stories: readonly Name[],
  load: () => Promise<{ default: Record<Name, Story> }>,
): StoryGroup => ({
  name,
  decorators,
  stories,
  load: async (wanted) => {
    const found = stories.find((story) => story === wanted);
    if (!found) throw new Error(`${name} has no story "${wanted}".`);
    return (await load()).default[found];
  },
});
