/** Hands the toolkit the component that everything is drawn in. */
export { registerRootComponent } from 'expo';
