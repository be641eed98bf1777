/*
 * Declares two lists of story groups, one for the controls of the design system and one for pieces
 * that screens share. Each group couples a title with its decorators, the names of its stories and
 * a function that imports the module behind them. The names are written out here, so they are
 * known before any of those modules is loaded. A name is more than a label: the showcase test
 * passes it, exactly as written, to the group's load.
 */
import { group } from './browser/story';
import { CenterViewDecorator, FlexViewDecorator } from './decorators/frames';
import { withButtonOptionsDecorator } from './decorators/withButtonOptionsDecorator';

/**
 * The usual frame. A group with an empty list, such as GorlinList or GuideScreen, gets no frame
 * from here, and GorlinDatePicker takes FlexViewDecorator to keep its story at the top.
 */
const centre = [CenterViewDecorator];
/**
 * An earlier decorator encloses a later one: the showcase test puts withThemeDecorator first in
 * such a list and finds its ground outermost. So the frame goes around the outside here, and the
 * button options are added closest to the story.
 */
const button = [CenterViewDecorator, withButtonOptionsDecorator];

/** Every control of the design system. Its stories are fetched when the first of them is opened. */
export const designStories = [
  group('GorlinAlert', centre, ['Toast', 'InfoBox', 'MiniToast', 'Badge'], () => import('./stories/alert')),
  group('GorlinButtonGrid', button, ['Grid'], () => import('./stories/buttonGrid')),
  group(
    'GorlinButton',
    button,
    [
      'Rectangle',
      'Rectangle with leading icon',
      'Lozenge',
      'Square',
      'Square with label',
      'Round',
      'Round with label',
    ],
    () => import('./stories/buttons'),
  ),
  group('GorlinText', centre, ['Fonts list', 'Basic'], () => import('./stories/text')),
  group('GorlinSwitch', centre, ['Basic'], () => import('./stories/switch')),
  group('GorlinCheckbox', centre, ['Basic'], () => import('./stories/checkbox')),
  group('GorlinDropdown', centre, ['Basic'], () => import('./stories/dropdown')),
  group('GorlinDatePicker', [FlexViewDecorator], ['Basic'], () => import('./stories/datePicker')),
  group(
    'GorlinInput',
    centre,
    ['basic', 'multiline', 'sizes', 'with units', 'with prefix', 'error'],
    () => import('./stories/input'),
  ),
  group('GorlinInputNew', centre, ['basic', 'sizes'], () => import('./stories/textField')),
  group('GorlinTextArea', centre, ['basic', 'disabled', 'error'], () => import('./stories/textArea')),
  group('GorlinRadioGroup', centre, ['Basic'], () => import('./stories/radioGroup')),
  group(
    'GorlinCard',
    centre,
    ['with title, icon and subtitle', 'with title and icon', 'with title'],
    () => import('./stories/card'),
  ),
  group('GorlinList', [], ['basic', 'withDivider'], () => import('./stories/list')),
  group('GorlinIcon', centre, ['Basic', 'List'], () => import('./stories/icon')),
  group(
    'GorlinCircularProgress',
    centre,
    ['Basic', 'Loop', 'Basic with icon'],
    () => import('./stories/circularProgress'),
  ),
  group(
    'GorlinSlider',
    centre,
    ['Default', 'Start from zero', 'With track marks', 'Range'],
    () => import('./stories/slider'),
  ),
  group('TimeGraph', centre, ['track', 'compared', 'tide', 'steps'], () => import('./stories/graph')),
  group('GorlinChips', centre, ['Colors'], () => import('./stories/chips')),
  group('GorlinTabs', centre, ['Basic'], () => import('./stories/tabs')),
  group('GorlinMenu', centre, ['Basic'], () => import('./stories/menu')),
  group(
    'GorlinModal',
    centre,
    [
      'Base',
      'Secondary button',
      'Primary button',
      'Two horizontal',
      'Two vertical',
      'Three buttons',
      'With content',
    ],
    () => import('./stories/modal'),
  ),
  group('GorlinShadow', centre, ['Basic'], () => import('./stories/shadow')),
  group(
    'GorlinHeader',
    centre,
    ['With back action', 'With nonInteractiveIcon '],
    () => import('./stories/header'),
  ),
  group(
    'GorlinBottomSheetHeader',
    centre,
    ['Default', 'Inspection'],
    () => import('./stories/bottomSheetHeader'),
  ),
];

/** What many screens of the application share. */
export const screenStories = [
  group(
    'GuideScreen',
    [],
    ['A step with every way on', 'A list above a panel'],
    () => import('./stories/guideScreen'),
  ),
  group('CardItem', centre, ['with picture, and without'], () => import('./stories/cardItem')),
  group('PreviewCards', [], ['large cards', 'a strip', 'gauge'], () => import('./stories/previewCards')),
];
