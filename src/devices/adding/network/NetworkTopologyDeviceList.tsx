import { StyleSheet, View } from 'react-native';
import type { TextKey } from '@/i18n';
import { t } from '@/i18n/texts';
import { PaperText } from '@/ui/paper';
import type { DetectedMfd } from '../../device/detectedUnit';

interface Row {
  title: string;
  subtitle?: string;
}

interface Props {
  mfdDevices?: readonly DetectedMfd[];
  /** On the boat's bus, where nothing has a name. */
  n2kDevices?: readonly { ModelId: string; Serial: string }[];
  sonarDevices?: readonly Row[];
  transducerDevices?: readonly Row[];
  sailingProcessors?: readonly DetectedMfd[];
}

const unitRow = ({ Name, Model }: DetectedMfd): Row => ({ title: Name, subtitle: Model });

/** What there is on a network, by its kinds. */
export const NetworkTopologyDeviceList = ({
  mfdDevices = [],
  n2kDevices = [],
  sonarDevices = [],
  transducerDevices = [],
  sailingProcessors = [],
}: Props) => {
  const sections: [TextKey, readonly Row[]][] = [
    ['chartplotters', mfdDevices.map(unitRow)],
    ['n2k', n2kDevices.map(({ ModelId, Serial }) => ({ title: ModelId, subtitle: Serial }))],
    ['sonar', sonarDevices],
    ['transducers', transducerDevices],
    ['sailing_processors', sailingProcessors.map(unitRow)],
  ];
  return (
    <View style={styles.list}>
      {sections.map(([kind, rows]) =>
        rows.length > 0 ? (
          <View key={kind} style={styles.section}>
            <PaperText role="heading" style={styles.kind}>
              {t(kind)}
            </PaperText>
            {rows.map(({ title, subtitle }, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: two devices may have the same name and model.
              <View key={index}>
                <PaperText style={styles.title}>{title}</PaperText>
                {subtitle ? <PaperText>{subtitle}</PaperText> : null}
              </View>
            ))}
          </View>
        ) : null,
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  list: { width: '100%', gap: 24 },
  section: { gap: 12 },
  kind: { fontSize: 20, fontWeight: '500' },
  title: { fontSize: 16 },
});
