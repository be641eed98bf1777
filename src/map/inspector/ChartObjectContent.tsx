import { FullInspectorContentSection, InspectorListItemSimple } from '@/chart/inspector/contentParts';
import type { ChartAttribute } from '@/chart/selection/chartObjects';
import type { SelectedItem } from '@/chart/selection/selectedItem';
import { WeatherForecastCard } from '@/features/weather/card/WeatherForecastCard';

const withCapital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** What the chart tells of an object, in the chart's own words. Some values are records, and say nothing to a reader. */
export const ChartObjectContent = ({ attributes }: { attributes: ChartAttribute[] }) => {
  const rows = attributes.flatMap(({ key = '', value }): { label: string; value: string }[] =>
    value === undefined || value === null || typeof value === 'object'
      ? []
      : [{ label: key, value: withCapital(String(value)) }],
  );
  return rows.length > 0 ? (
    <FullInspectorContentSection>
      {rows.map(({ label, value }, index) => (
        <InspectorListItemSimple
          // biome-ignore lint/suspicious/noArrayIndexKey: a buoy and its light may say the same, in a fixed order
          key={index}
          label={label}
          value={value}
          dividerBelow={index < rows.length - 1}
        />
      ))}
    </FullInspectorContentSection>
  ) : null;
};

const Content = ({ selectedItem }: { selectedItem: SelectedItem }) => (
  <>
    <ChartObjectContent attributes={selectedItem.attributes ?? []} />
    <WeatherForecastCard />
  </>
);
export default Content;
