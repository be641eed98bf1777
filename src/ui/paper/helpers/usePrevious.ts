import { useEffect, useRef } from 'react';

/** The value of the last drawing, and nothing at the first. */
export const usePrevious = <Value>(value: Value) => {
  const previous = useRef<Value>(undefined);
  useEffect(() => {
    previous.current = value;
  });
  return previous.current;
};
