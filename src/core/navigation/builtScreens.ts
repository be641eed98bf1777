import { perRun } from '../store/holder';

/**
 * The names that the navigators have registered. The navigators tell them, so that whoever navigates needs
 * no import of all the screens.
 */
const registered = perRun(() => new Set<string>());

export const registerScreens = (names: string[]) => {
  for (const name of names) {
    registered().add(name);
  }
};

export const isBuiltScreen = (name: string) => registered().has(name);
