/** The back button of Android phones, and the Escape key of a browser. */
export interface BackButton {
  /** The newest listener is asked first. Answering false leaves the press to the next one, then to the system. */
  subscribe(onPress: () => boolean): () => void;
  /**
   * A browser's own button walks through its history, which follows the screens. Until the answer is called, it is a press
   * like any other: for what closes while the screen stays.
   */
  claim(): () => void;
  /**
   * Hands a press to the system at once, which puts the application into the background: no earlier listener gets it,
   * as the navigation's own, which would go back a screen. Answers false in a browser, where there is nothing to do.
   */
  leave(): boolean;
  /**
   * Keeps the button, and a browser's own, for a dialog until the answer is called. Phones give it to their dialogs
   * by themselves.
   */
  hold(onPress: () => void): () => void;
  /**
   * Lets a browser ask whoever closes or leaves its page while something would be lost, until the answer is called. Phones keep
   * an application that is left.
   */
  askBeforeLeaving(wouldLose: () => boolean): () => void;
}
