import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonColor, ButtonSize, GorlinButton, GorlinListItem, GorlinText, TextVariant } from '@/design';
import { i18n, t } from '@/i18n/texts';
import { PaperStep } from '@/ui/paper';
import { computeTestID } from '@/ui/testIds/computeTestID';
import type { PublicPlaceFeature } from '../../publicPlaces/publicPlaceFeature';
import { HomeHarborNameInput } from './HomeHarborNameInput';
import { HOME_HARBOR_TYPES } from './harborSearch';
import type { ChosenHarbor } from './homeHarborState';
import { SetHomeHarborCheckOutFlow as ids } from './homeHarborTestIds';

interface Props {
  harbors: readonly PublicPlaceFeature[];
  homeHarbor: ChosenHarbor;
  activeStep: number;
  isNewHarbor: boolean;
  isCompleted: boolean;
  isOnline: boolean;
  /** The marker stands still, and its harbor can be looked for. */
  isAtRest: boolean;
  /** Where the marker stands. */
  position: string;
  onStart: () => void;
  onStep: (step: number) => void;
  onSearch: () => void;
  onHarbor: (harbor: PublicPlaceFeature) => void;
  onCategory: (category: string) => void;
  onAddNew: () => void;
  onName: (name: string) => void;
  onSave: () => void;
}

const Description = ({ children }: { children: string }) => (
  <GorlinText variant={TextVariant.Label1Regular}>{children}</GorlinText>
);
const Content = ({ children }: { children: ReactNode }) => <View style={styles.content}>{children}</View>;

interface ChoiceProps {
  name?: string;
  list: string;
  onPress: () => void;
}

const Choice = ({ name = '', list, onPress }: ChoiceProps) => (
  <GorlinListItem
    withDivider
    middleComponent={<GorlinText variant={TextVariant.BodyRegular}>{name}</GorlinText>}
    onPress={onPress}
    testID={computeTestID(list, name)}
  />
);

/** What leads to a home harbor, step by step. A title goes back to its step. */
export const SetHomeHarborCheckOutFlow = ({
  harbors,
  homeHarbor: { properties, category, name },
  activeStep,
  isNewHarbor,
  isCompleted,
  isOnline,
  isAtRest,
  position,
  ...on
}: Props) => {
  const hasHarbors = harbors.length > 0;
  const lastStep = isNewHarbor ? 3 : 2;
  const step = (index: number, summary?: string) => ({
    stepNumber: index + 1,
    isActiveStep: activeStep === index,
    isFinishedStep: activeStep !== index && summary !== undefined,
    completeLabel: summary,
  });

  return (
    <View style={styles.flow}>
      <PaperStep
        isTopStep
        {...step(0, t('at_position', { position }))}
        title={t('harbor_location')}
        onTitlePress={on.onStart}
        contentItem={
          <Content>
            <Description>{t('move_map_marker')}</Description>
            <GorlinButton
              text={t('next')}
              size={ButtonSize.Small}
              disabled={!isOnline || !isAtRest}
              onPress={on.onSearch}
              testID={ids.NEXT_BUTTON}
            />
          </Content>
        }
      />
      <PaperStep
        {...step(1, category ?? properties?.name)}
        title={t(hasHarbors ? 'select_harbor' : 'type_of_harbor')}
        onTitlePress={() => on.onStep(1)}
        contentItem={
          <Content>
            <Description>{t(hasHarbors ? 'some_harbors_nearby' : 'select_harbor_type')}</Description>
            {hasHarbors
              ? harbors.map((harbor) => (
                  <Choice
                    key={harbor.properties.id}
                    name={harbor.properties.name}
                    onPress={() => on.onHarbor(harbor)}
                    list={ids.HARBOR_LIST}
                  />
                ))
              : HOME_HARBOR_TYPES.map((type) => (
                  <Choice
                    key={type}
                    name={i18n.lookUp(type)}
                    onPress={() => on.onCategory(type)}
                    list={ids.CATEGORY_LIST}
                  />
                ))}
            {hasHarbors ? (
              <GorlinButton
                text={t('add_new')}
                size={ButtonSize.Small}
                color={ButtonColor.UI1}
                onPress={on.onAddNew}
                testID={ids.ADD_NEW_BUTTON}
              />
            ) : null}
          </Content>
        }
      />
      {isNewHarbor ? (
        <PaperStep
          {...step(2, name)}
          title={t('name_of_harbor')}
          onTitlePress={() => on.onStep(2)}
          contentItem={
            <Content>
              <HomeHarborNameInput onNext={on.onName} />
            </Content>
          }
        />
      ) : null}
      <PaperStep
        {...step(lastStep)}
        title={t('confirm')}
        contentItem={
          isCompleted ? (
            <Content>
              <Description>{t('home_harbor_all_is_set')}</Description>
              <GorlinButton
                text={t('save')}
                size={ButtonSize.Small}
                onPress={on.onSave}
                testID={ids.SAVE_BUTTON}
              />
            </Content>
          ) : null
        }
      />
    </View>
  );
};

const styles = StyleSheet.create({ flow: { paddingBottom: 24 }, content: { gap: 12, paddingTop: 8 } });
