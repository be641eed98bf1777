/*
 * Renders the dialog into a test DOM and checks what its user meets: the order and direction of
 * the buttons, the order of callbacks, the ways to close it and how a long text scrolls. Callbacks
 * only record that they ran and never change a prop, so the dialog stays up after each press and
 * one render can serve several.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { describe, expect, test, vi } from 'vitest';
import { GorlinModal } from './GorlinModal';

type Props = ComponentProps<typeof GorlinModal>;

describe('dialog', () => {
  test.each<[string, Props, names: string[], direction?: string]>([
    ['no labels, no buttons', { primaryActionLabel: '' }, []],
    [
      'two stand side by side, the first at the right',
      { primaryActionLabel: 'Yes', abortActionLabel: 'No' },
      ['Yes', 'No'],
      'row-reverse',
    ],
    [
      'two are stacked if the owner wants it',
      { secondaryActionLabel: 'Yes', abortActionLabel: 'No', actionsVerticalAlignment: true },
      ['Yes', 'No'],
      'column',
    ],
    [
      'three are always stacked',
      { primaryActionLabel: 'Yes', secondaryActionLabel: 'Later', abortActionLabel: 'No' },
      ['Yes', 'Later', 'No'],
      'column',
    ],
  ])('%s', (_name, props, names, direction) => {
    render(<GorlinModal title="Question" {...props} />);
    const buttons = screen.queryAllByRole('button');
    expect(buttons.map((button) => button.textContent)).toEqual(names);
    // Two levels up from the first button is the block that lays the buttons out. Without a button
    // this is undefined, and so is the direction that the first row leaves out.
    const block = buttons[0]?.parentElement?.parentElement;
    expect(block && getComputedStyle(block).flexDirection).toBe(direction);
  });

  test('whatever is pressed, it closes first and then acts', () => {
    const calls: string[] = [];
    const call = (name: string) => () => {
      calls.push(name);
    };
    render(
      <GorlinModal
        title="Terms"
        description="Read the <link>terms</link> first"
        primaryActionLabel="Agree"
        secondaryActionLabel="Later"
        onPrimaryAction={call('agree')}
        onLinkAction={call('read')}
        onClose={call('close')}
      />,
    );
    fireEvent.click(screen.getByText('Terms'));
    expect(calls).toEqual([]);
    fireEvent.click(screen.getByText('Agree'));
    fireEvent.click(screen.getByText('terms'));
    fireEvent.click(screen.getByText('Later'));
    // The title gives nothing. "Agree" and the link each give "close" before their own call, and
    // "Later", which has no handler here, gives "close" alone.
    expect(calls).toEqual(['close', 'agree', 'close', 'read', 'close']);
  });

  test('a press beside it and the Escape key close it', () => {
    const onClose = vi.fn();
    render(<GorlinModal title="Question" onClose={onClose} />);
    fireEvent.click(document.querySelector('[aria-modal] [tabindex="-1"]')!);
    expect(onClose).toHaveBeenCalledTimes(1);
    // It has faded in. jsdom knows the event by its older name only.
    const fading = document.querySelector('[aria-modal]')!.parentElement!.parentElement!;
    fireEvent(fading, new Event('webkitAnimationEnd', { bubbles: true }));
    const dialog = screen.getByRole('dialog', { name: 'Question' });
    // Whoever presses on gives no answer.
    expect(document.activeElement).toBe(dialog);
    // The first press only called the mock, so the dialog is still there to take the key and the
    // count goes from one to two.
    fireEvent.keyUp(dialog, { key: 'Escape' });
    expect(onClose).toHaveBeenCalledTimes(2);
  });

  test('a long text can be read to its end', () => {
    render(<GorlinModal description="Much to say" />);
    const heights: string[] = [];
    for (let box = screen.getByText('Much to say').parentElement; box; box = box.parentElement) {
      heights.push(getComputedStyle(box).maxHeight);
    }
    // Only the scroller is limited, not what scrolls in it.
    expect(heights.filter((height) => height.endsWith('px'))).toEqual(['200px']);
    // The walk starts at the text's parent, so index 0 is what scrolls and index 1 the box around
    // it, which must carry the limit.
    expect(heights[1]).toBe('200px');
  });
});
