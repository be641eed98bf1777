/*
 * Draws a label with 4 of room below it, or nothing when the title is empty or absent.
 */
import { GorlinText } from '../text/GorlinText';
import { TextVariant } from '../text/TextVariant';

/** The label above a field. */
export const InputTitle = ({ title }: { title?: string }) =>
  title ? (
    <GorlinText variant={TextVariant.Label1Regular} style={TITLE}>
      {title}
    </GorlinText>
  ) : null;

const TITLE = { marginBottom: 4 };
