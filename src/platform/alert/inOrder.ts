import type { AlertRequest, ShowAlert } from './alert';

/** Puts questions one at a time: the next one waits until the first is answered, and until there is somebody to answer. */
export const askInOrder = (show: ShowAlert, isAnybodyThere = () => true) => {
  const waiting: AlertRequest[] = [];
  let shown: AlertRequest | undefined;
  const askNext = () => {
    const [next] = waiting;
    if (!next || shown || !isAnybodyThere()) {
      return;
    }
    const closing = (then?: () => void) => () => {
      // One that was put again is answered there.
      if (shown === request) {
        shown = undefined;
        waiting.shift();
        queueMicrotask(askNext);
        then?.();
      }
    };
    const dismissed = closing(next.onDismiss);
    const request = {
      ...next,
      // Not every system tells of the end but by a button.
      buttons: next.buttons.map((button) => ({ ...button, onPress: closing(button.onPress) })),
      // A window that is closed takes its question along, and nobody has answered it.
      onDismiss: () => isAnybodyThere() && dismissed(),
    };
    shown = request;
    show(request);
  };
  return {
    ask(request: AlertRequest) {
      waiting.push(request);
      askNext();
    },
    askNext,
    /** Puts the open question again, whose window may have gone. */
    askAgain() {
      shown = undefined;
      askNext();
    },
  };
};
