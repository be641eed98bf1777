import { URLS } from '@/core/config';
import { openUrl } from '@/core/systemLinks/systemLinks';
import { GorlinText, TextVariant } from '@/design';
import { t } from '@/i18n/texts';

/** Names of brands, the same in every language. */
const Brands = () => (
  <>
    <GorlinText variant={TextVariant.BodyBold}>{'CALDRIN, DOVRAK, BRIVEL '}</GorlinText>
    {t('and')}
    <GorlinText variant={TextVariant.BodyBold}>{' TOVRIC'}</GorlinText>
  </>
);

/** Some languages end the sentence here. */
const goingOn = (text: string) => (text.startsWith('.') ? text : ` ${text}`);

/** What goes with the account, and whom to ask for more. */
export const DeletionNotice = () => (
  <GorlinText variant={TextVariant.BodyRegular}>
    {t('delete_account_detail_1')}
    <Brands />
    {goingOn(t('delete_account_detail_2'))}
    <Brands />
    {goingOn(t('delete_account_detail_3'))}
    <GorlinText
      role="link"
      variant={TextVariant.BodyRegular}
      style={{ textDecorationLine: 'underline' }}
      onPress={() => openUrl(URLS.HOLLENT_DATA_SUBJECT_ACCESS_FORM_URL)}
    >
      {`${t('tap_here_for_privacy_notice')}.`}
    </GorlinText>
  </GorlinText>
);
