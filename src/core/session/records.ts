/** The signed-in account as it is kept on the device. */
export interface UserRecord {
  /** The parent's academy session. */
  ssk?: string;
  /** The parent's classroom session. */
  bvssk?: string;
  info?: AccountInfo;
  /** The selected child: an entry of `children`. */
  childS?: ChildRecord;
}

export interface AccountInfo {
  uid: string | number;
  id?: string | number;
  uname?: string;
  name?: string;
  nickname?: string;
  portrait?: string;
  phone?: string;
  email?: string;
  utype: number;
  childIndex: number;
  children?: ChildRecord[];
  bvssk?: string;
  bvuid?: string | number;
  postAddress?: { id: string | number; [field: string]: any }[];
  isWeakPwd?: number;
  isUpdatePwd?: number;
  isAgreeClause?: number;
  hasTextbook?: number;
  parentAppJump?: unknown;
  isJoinGrup?: number;
  [field: string]: any;
}

export interface ChildRecord {
  uid: string | number;
  /** The child's academy session. */
  ssk?: string;
  uname?: string;
  name?: string;
  realName?: string;
  sex?: number;
  account?: string;
  phone?: string;
  email?: string;
  /** 1 primary, 2 junior, 3 senior. */
  schoolTypeID?: number;
  gradeID?: number;
  gradeName?: string;
  school?: string;
  class?: string;
  portrait?: string;
  isBuyCourse?: number;
  cloudSpaceStatus?: number;
  bvinfo?: ClassroomAccount;
  bvInfoLoaded?: boolean;
  [field: string]: any;
}

/** A child's account on the classroom platform. */
export interface ClassroomAccount {
  uid: string | number;
  /** The child's classroom session. */
  ssk?: string;
  /** The classroom server of this child's school. */
  host?: string;
  uname?: string;
  name?: string;
  realName?: string;
  portrait?: string;
  schoolTypeID?: number;
  userYear?: number;
  /** 0 normal; anything else: the child's classroom service is suspended. */
  status?: number;
  /** 0 not activated, 1 activated. */
  activeStatus?: number;
  isNeedActive?: number;
  isUpdatePwd?: number;
  isDeprecated?: number;
  [field: string]: any;
}
