export { TimeAxis, ValueAxis } from './GraphAxes';
export { GraphArea, GraphLine } from './GraphLine';
export { GraphMarker } from './GraphMarker';
export { type GraphPoint, type GraphPoints, valueAt, valuesOf } from './series';
export { TimeGraph } from './TimeGraph';
export { cursorOf, type TimeWindow } from './timeWindow';
