// Stands in for the module through which the animation package fetches the browser's style writers: it asks with
// `require`, which cannot load them in a test, and without them no animation shows.
export { default as createReactDOMStyle } from 'react-native-web/dist/exports/StyleSheet/compiler/createReactDOMStyle';
export {
  createTextShadowValue,
  createTransformValue,
} from 'react-native-web/dist/exports/StyleSheet/preprocess';
