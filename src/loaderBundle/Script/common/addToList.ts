/** Adds a member to the list that a map keeps under the key; the first one begins the list. */
export function addToList<Key, Member>(lists: Map<Key, Member[]>, key: Key, member: Member): void {
  const list = lists.get(key);
  if (list) list.push(member);
  else lists.set(key, [member]);
}
