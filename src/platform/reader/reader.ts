import type { ComponentRef } from 'react';
import type { Text } from 'react-native';

/** Has a screen reader say a text that nobody has turned to. What is urgent doesn't wait for what it says just now. */
export type Say = (text: string, isUrgent?: boolean) => void;

/**
 * Leads a screen reader, and a browser's keyboard, to the title of what has just opened, unless somebody is at work
 * there already: then the name is only said, as it is when the same title changes. The answer is called when the title
 * goes. A browser then leads back to what opened it; phones do so by themselves.
 */
export type LeadTo = (title: ComponentRef<typeof Text> | null, name: string) => () => void;
