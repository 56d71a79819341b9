/** How some elements differ from a recipe's inputs. An input that is needed once is matched once. */
export function compareInputs(inputIds: readonly string[], givenIds: readonly string[]) {
  const missingIds = [...inputIds];
  /** Places in `givenIds`; an empty slot is not one too many. */
  const extraIndexes: number[] = [];
  givenIds.forEach((given, index) => {
    const id = given.trim();
    const position = missingIds.indexOf(id);
    if (position >= 0) missingIds.splice(position, 1);
    else if (id) extraIndexes.push(index);
  });
  return { missingIds, extraIndexes };
}
