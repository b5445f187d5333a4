/** A row of the table that says where an app's messages lead; the first that fits counts. */
export interface Target<Message> {
  typeID: number | number[];
  /** Absent: every subtype. */
  subTypeID?: number;
  when?: (message: Message) => boolean;
}

export const findTarget = <Message extends { typeID: number; subTypeID: number }, Row extends Target<Message>>(rows: readonly Row[], message: Message) =>
  rows.find(({ typeID, subTypeID, when }) => [typeID].flat().includes(message.typeID)
    && (subTypeID === undefined || subTypeID === message.subTypeID)
    && (!when || when(message)));
