import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { NAVILY_APP } from '@/core/config';
import { callNumber, openUrl } from '@/core/systemLinks/systemLinks';
import {
  GorlinIcon,
  GorlinIcons,
  GorlinText,
  getShadowStyleObj,
  TextVariant,
  useGorlinTheme,
} from '@/design';
import { StripList } from '@/design/strip/Strip';
import { markColor } from '@/design/theme/markColor';
import { usePictureStyle } from '@/design/theme/usePictureStyle';
import { TouchSurface } from '@/design/touch/TouchSurface';
import { type TextKey, t } from '@/i18n/texts';
import { PartnerMark } from '../partner/PartnerMark';
import type { Amenity, NavilyPlace } from '../partner/partnerPlace';

// What the partner's cruising guide tells of a place.

const Heading = ({ text }: { text: TextKey }) => (
  <GorlinText role="heading" variant={TextVariant.Header1}>
    {t(text)}
  </GorlinText>
);

/** Says whose words these are. The sign leads to the partner's own application. */
export const NavilySectionHeader = () => (
  <View style={styles.credit}>
    <GorlinText variant={TextVariant.Label2}>{t('powered_by')}</GorlinText>
    <TouchSurface
      role="link"
      accessibilityLabel="Navily"
      style={styles.partner}
      onPress={() => openUrl(NAVILY_APP)}
    >
      <PartnerMark />
    </TouchSurface>
  </View>
);

const PUBLIC_PLACE_IMAGE_WIDTH = 260;

export const NavilyImageList = memo(function NavilyImageList({
  images,
}: {
  images: NonNullable<NavilyPlace['medias']>;
}) {
  const { surface } = useGorlinTheme().theme.gorlinChips.Background;
  const dimmed = usePictureStyle();
  return images.length > 0 ? (
    <View>
      <Heading text="images" />
      <StripList
        data={images}
        keyExtractor={(_, index) => String(index)}
        renderItem={({ item: { url } }) => (
          <View style={[styles.photo, { backgroundColor: surface }]}>
            <Image
              source={{ uri: url }}
              resizeMethod="resize"
              accessibilityIgnoresInvertColors
              style={[styles.picture, dimmed]}
            />
          </View>
        )}
        getItemLayout={(_, index) => ({
          length: PUBLIC_PLACE_IMAGE_WIDTH,
          offset: index * PUBLIC_PLACE_IMAGE_WIDTH,
          index,
        })}
        pagingEnabled
        snapToInterval={PUBLIC_PLACE_IMAGE_WIDTH}
        decelerationRate={0.8}
        contentContainerStyle={styles.photos}
      />
    </View>
  ) : null;
});

interface PhoneProps {
  phone?: string;
  onCallPhone?: (phone: string) => void;
}

export const PhoneCard = memo(function PhoneCard({ phone, onCallPhone }: PhoneProps) {
  return phone ? (
    <TouchSurface
      accessibilityLabel={phone}
      style={styles.phone}
      onPress={() => {
        callNumber(phone);
        onCallPhone?.(phone);
      }}
    >
      <GorlinIcon name={GorlinIcons.Phone} size={30} />
      <GorlinText variant={TextVariant.BodyRegular}>{phone}</GorlinText>
    </TouchSurface>
  ) : null;
});

const infoItems = [
  ['berths', 'placeNumber'],
  ['draft', 'maxDraft'],
  ['length', 'maxLength'],
  ['vhf_channel', 'vhf'],
] as const;

interface InfoProps extends Pick<PhoneProps, 'onCallPhone'> {
  navilyData?: NavilyPlace;
}

/** What a skipper asks before entering a harbor, and whom to call there. */
export const NavilyInfoItems = memo(function NavilyInfoItems({ navilyData, onCallPhone }: InfoProps) {
  const { subOn } = useGorlinTheme().theme.gorlinChips.UI1Default;
  return navilyData ? (
    <View>
      <Heading text="information" />
      <View style={styles.facts}>
        {infoItems.map(([label, field]) => (
          <View key={field} style={styles.fact}>
            <GorlinText variant={TextVariant.Display5}>{String(navilyData[field] || '-')}</GorlinText>
            <GorlinText variant={TextVariant.Label1Regular} color={subOn} style={styles.centred}>
              {t(label)}
            </GorlinText>
          </View>
        ))}
      </View>
      <PhoneCard phone={navilyData.phone} onCallPhone={onCallPhone} />
    </View>
  ) : null;
});

/** What there is, and what there isn't. */
export const NavilyAmenities = memo(function NavilyAmenities({ items }: { items: readonly Amenity[] }) {
  const { theme } = useGorlinTheme();
  return items.length > 0 ? (
    <View>
      <Heading text="amenities" />
      <View style={styles.amenities}>
        {items.map(({ key, name, isAvailable }) => (
          <View key={key} style={styles.amenity}>
            <GorlinText variant={TextVariant.Label1Regular} style={[styles.centred, styles.amenityName]}>
              {name}
            </GorlinText>
            <GorlinIcon
              name={isAvailable ? GorlinIcons.Success : GorlinIcons.Clear}
              size={26}
              color={markColor(theme, isAvailable ? 'PositiveDefault' : 'NegativeDefault')}
            />
          </View>
        ))}
      </View>
    </View>
  ) : null;
});

const styles = StyleSheet.create({
  credit: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  // As large as the sign: so the link takes touches around it.
  partner: { width: 81, height: 21 },
  photos: { paddingVertical: 12 },
  photo: {
    ...getShadowStyleObj('E2'),
    width: PUBLIC_PLACE_IMAGE_WIDTH,
    height: 220,
    borderRadius: 3,
  },
  picture: { width: '100%', height: '100%', borderRadius: 3 },
  phone: { alignSelf: 'center', alignItems: 'center', gap: 4, marginTop: 16 },
  facts: { flexDirection: 'row', justifyContent: 'space-evenly', marginTop: 12 },
  fact: { flex: 1, alignItems: 'center', paddingHorizontal: 4 },
  centred: { textAlign: 'center' },
  amenities: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 16, marginTop: 12 },
  amenity: { width: '25%', alignItems: 'center', paddingHorizontal: 2 },
  amenityName: { minHeight: 44 },
});
