import { type GorlinTheme, useGorlinTheme } from '@/design';
import { raisedEdge } from '@/design/elevation/raisedEdge';
import { perTheme } from '@/design/theme/perTheme';
import { grey30 } from '@/ui/legacyStyles/palette';
import { getDefaultBoxShadow, weatherCardColors } from '@/ui/paper';
import { composeTheme } from '@/ui/paper/theme/composedTheme';

const { nero, dimGray, nobel } = weatherCardColors;

/** The small cards with weather lie dark on the chart. At night nothing on them is white, which would blind. */
const lookOf = perTheme((theme: GorlinTheme) => {
  const kitTheme = composeTheme(theme);
  const { dark, colors } = kitTheme;
  return {
    edge: { ...getDefaultBoxShadow(kitTheme), ...raisedEdge(theme) },
    text: { color: dark ? colors.text : 'white' },
    label: { color: dark ? colors.textAttribution : grey30 },
    caption: { backgroundColor: dark ? nero : dimGray },
    button: { backgroundColor: dark ? nero : nobel },
  };
});

export const useWeatherCardLook = () => lookOf(useGorlinTheme().theme);
