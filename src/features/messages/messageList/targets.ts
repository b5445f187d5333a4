/** A row in the table that maps an app's messages to the screens they open. The first matching row wins. */
export interface MessageMatcher<Message> {
  typeID: number | number[];
  /** If omitted, every subtype matches. */
  subTypeID?: number;
  when?: (message: Message) => boolean;
}

export const findTarget = <Message extends { typeID: number; subTypeID: number }, Row extends MessageMatcher<Message>>(
  rows: readonly Row[],
  message: Message,
) =>
  rows.find(
    ({ typeID, subTypeID, when }) =>
      [typeID].flat().includes(message.typeID) &&
      (subTypeID === undefined || subTypeID === message.subTypeID) &&
      (!when || when(message)),
  );
