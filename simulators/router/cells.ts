/**
 * Goes straight from one point to another, counted in cells, and asks of each cell that the line touches whether it may
 * go on. Tells whether it has arrived.
 */
export const goStraight = (
  [fromX, fromY]: readonly [number, number],
  [toX, toY]: readonly [number, number],
  mayPass: (column: number, row: number) => boolean,
): boolean => {
  let column = Math.floor(fromX);
  let row = Math.floor(fromY);
  const [right, down] = [Math.sign(toX - fromX), Math.sign(toY - fromY)];
  const [acrossColumn, acrossRow] = [1 / Math.abs(toX - fromX), 1 / Math.abs(toY - fromY)];
  // The parts of the line after which it comes into the next column, and into the next row.
  let nextColumn = right === 0 ? Infinity : acrossColumn * (right > 0 ? column + 1 - fromX : fromX - column);
  let nextRow = down === 0 ? Infinity : acrossRow * (down > 0 ? row + 1 - fromY : fromY - row);
  let left = Math.abs(Math.floor(toX) - column) + Math.abs(Math.floor(toY) - row);
  while (mayPass(column, row)) {
    if (left-- === 0) {
      return true;
    }
    if (nextColumn < nextRow) {
      column += right;
      nextColumn += acrossColumn;
    } else {
      row += down;
      nextRow += acrossRow;
    }
  }
  return false;
};
