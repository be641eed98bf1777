import type { ComponentType } from 'react';

export interface CodeReaderProps {
  /** It reads one code, and then nothing more until it gets another number. */
  round: number;
  onRead: (text: string) => void;
  /** The user doesn't let the application use the camera. */
  onRefused: () => void;
}

/** What the camera sees, as large as its place. It asks for the camera by itself. */
export type CodeReader = ComponentType<CodeReaderProps>;
