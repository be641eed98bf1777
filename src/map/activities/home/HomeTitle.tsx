import brivelProfile from '@assets/appIcon/brivel-app-native/profile.png';
import caldrinProfile from '@assets/appIcon/caldrin-app-native/profile.png';
import dovrakProfile from '@assets/appIcon/dovrak-app-native/profile.png';
import tovricProfile from '@assets/appIcon/orvane-app-native/profile.png';
import { Image, type ImageRequireSource, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { isBrandedApp, NATIVE_APP_IDENTIFIER, PRIMARY_BRAND_COLOR } from '@/core/config/edition';
import { type AppIdentifier, AppIdentifierType } from '@/core/config/editions';
import { navigationUtils } from '@/core/navigation/navigationUtils';
import { getUserData } from '@/core/session/accountSelectors';
import {
  ButtonColor,
  ButtonMode,
  GorlinIconButton,
  GorlinIcons,
  GorlinText,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { SvgDrawing } from '@/design/icons/SvgDrawing';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { t } from '@/i18n/texts';
import * as marks from './editionMarks';

interface Brand {
  logo: string;
  logoOnDark: string;
  profile: ImageRequireSource;
}

const BRANDS: Record<AppIdentifier, Brand> = {
  [AppIdentifierType.Dovrak]: {
    logo: marks.logoDovrak,
    logoOnDark: marks.logoDovrakNegative,
    profile: dovrakProfile,
  },
  [AppIdentifierType.Brivel]: {
    logo: marks.logoBrivel,
    logoOnDark: marks.logoBrivelNegative,
    profile: brivelProfile,
  },
  [AppIdentifierType.Caldrin]: {
    logo: marks.logoCaldrin,
    logoOnDark: marks.logoCaldrin,
    profile: caldrinProfile,
  },
  [AppIdentifierType.Tovric]: {
    logo: marks.logoTovric,
    logoOnDark: marks.logoTovricNegative,
    profile: tovricProfile,
  },
};
const { logo, logoOnDark, profile } = BRANDS[NATIVE_APP_IDENTIFIER];

/** Whose application it is, and whose charts. */
export const HomeLogo = () => {
  const { dark, gorlinChips } = useGorlinTheme().theme;
  const ink = dark ? gorlinChips.UI1Default.on : PRIMARY_BRAND_COLOR;
  return (
    <View style={styles.row}>
      <SvgDrawing xml={dark ? logoOnDark : logo} color={ink} />
      {isBrandedApp() ? (
        <SvgDrawing xml={dark ? marks.poweredByNegative : marks.poweredBy} color={ink} />
      ) : null}
    </View>
  );
};

/** Who is signed in. */
export const HomeGreeting = () => {
  const { dark } = useGorlinTheme().theme;
  const { first_name: name, email } = useSelector(getUserData) ?? {};
  return (
    <View style={[styles.row, styles.greeting]}>
      <TouchSurface
        style={styles.picture}
        accessibilityLabel={t('account')}
        onPress={() => navigationUtils.navigate('AccountScreen')}
      >
        <Image source={profile} style={[styles.picture, dark && styles.dimmed]} />
      </TouchSurface>
      <View style={styles.texts}>
        <GorlinText variant={TextVariant.BodyBold} numberOfLines={1}>
          {`${t('hi')}${name ? ` ${name}` : ''}!`}
        </GorlinText>
        <GorlinText variant={TextVariant.Label2} numberOfLines={1}>
          {email}
        </GorlinText>
      </View>
      <GorlinIconButton
        iconName={GorlinIcons.Settings}
        mode={ButtonMode.Text}
        color={ButtonColor.Neutral}
        accessibilityLabel={t('settings')}
        onPress={() => navigationUtils.navigate('SettingsScreen')}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  // Out of sight while the sheet is down.
  greeting: { paddingVertical: 16 },
  picture: { width: 64, height: 64, borderRadius: 32 },
  dimmed: { opacity: 0.4 },
  texts: { flex: 1, marginHorizontal: 16 },
});
