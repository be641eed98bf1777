import { lostNetwork } from '../http/lostNetwork';

/**
 * Runs a file of code. What answers in its place, as a harbor's sign-in page does, or a part of it, is no code: the browser
 * says so at the window, and then takes the file for loaded.
 */
const run = (address: string) =>
  new Promise<void>((resolve, reject) => {
    const script = document.createElement('script');
    script.src = address;
    let isCode = true;
    const hearFault = (event: ErrorEvent) => {
      if (event.filename === script.src) {
        isCode = false;
        event.stopImmediatePropagation();
      }
    };
    const end = ({ type }: Event) => {
      window.removeEventListener('error', hearFault, true);
      script.remove();
      if (isCode && type === 'load') {
        resolve();
      } else {
        reject(lostNetwork(script.src));
      }
    };
    window.addEventListener('error', hearFault, true);
    script.addEventListener('load', end);
    script.addEventListener('error', end);
    document.head.append(script);
  });

const underWay = new Map<string, Promise<void>>();

/**
 * What `import()` fetches code with. The bundler's own takes anything that answers for code, and never asks for that file
 * again.
 */
export const fetchCode = (address: string) => {
  const fetching = underWay.get(address) ?? run(address).finally(() => underWay.delete(address));
  underWay.set(address, fetching);
  return fetching;
};
