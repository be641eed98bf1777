import { type ComponentProps, useState } from 'react';
import { GorlinButton, GorlinModal, GorlinText } from '@/design';
import type { Story } from '../browser/story';

type Props = ComponentProps<typeof GorlinModal>;

/** The dialog covers the whole showcase: closed, it leaves a button that opens it again. */
const QuestionModal = (props: Props) => {
  const [isOpen, setOpen] = useState(true);
  return (
    <>
      <GorlinButton text="Open" onPress={() => setOpen(true)} />
      {isOpen ? (
        <GorlinModal
          title="Question"
          description="The description for it"
          {...props}
          onClose={() => setOpen(false)}
        />
      ) : null}
    </>
  );
};

const modal =
  (props: Props): Story =>
  () => <QuestionModal {...props} />;

const yes = { primaryActionLabel: 'Yes' };
const no = { secondaryActionLabel: 'No' };
const both = { ...yes, ...no };

const letters = Array.from('Weeeeeee', (letter, place) => ({ id: `${letter}${place}`, letter }));

export default {
  Base: modal(both),
  'Secondary button': modal(no),
  'Primary button': modal(yes),
  'Two horizontal': modal(both),
  'Two vertical': modal({ ...both, actionsVerticalAlignment: true }),
  'Three buttons': modal({ ...both, abortActionLabel: 'Cancel', actionsVerticalAlignment: true }),
  'With content': modal({
    ...both,
    children: letters.map(({ id, letter }) => <GorlinText key={id}>{letter}</GorlinText>),
  }),
};
