import { type ComponentProps, type ComponentRef, useEffect, useRef } from 'react';
import type { Text } from 'react-native';
import { platform } from '@/platform';
import { GorlinText } from './GorlinText';

interface Props extends Omit<ComponentProps<typeof GorlinText>, 'role' | 'ref'> {
  children?: string;
}

/** The name of a screen or a sheet. Whoever can't see that it has opened is led here. */
export const TitleText = ({ children = '', ...text }: Props) => {
  const title = useRef<ComponentRef<typeof Text>>(null);
  // A header may stand before its screen has a name.
  const name = children.replaceAll(/\s+/g, ' ').trim();
  useEffect(() => (name ? platform().leadTo(title.current, name) : undefined), [name]);
  return (
    <GorlinText {...text} ref={title} role="heading">
      {children}
    </GorlinText>
  );
};
