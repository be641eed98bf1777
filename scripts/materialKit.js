const { mappings, ...kit } = require('react-native-paper/lib/mappings.json');

/** Where each control of the material kit stands. The kit's own list lacks the theme that ours are built on. */
module.exports = {
  ...kit,
  mappings: {
    ...mappings,
    MD2LightTheme: { path: 'lib/module/styles/themes/v2/LightTheme', name: 'MD2LightTheme' },
  },
};
