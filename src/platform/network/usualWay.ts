let way: string | undefined;

/** The kind of network over which the system sends what isn't led elsewhere; nothing until it has told. */
export const usualWay = () => way;

export const noteUsualWay = (type: string) => {
  way = type;
};
