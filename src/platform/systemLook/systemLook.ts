/** Draws what belongs to the system (its dialogs, pickers and scroll bars) for bright light or for the dark. */
export type SetSystemLook = (look: 'light' | 'dark') => void;
