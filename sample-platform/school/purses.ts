import { at, minute } from './time';

interface Change {
  id: number;
  typeID: 1 | 2;
  money: number;
  create: number;
  orderIDStr: string;
  currentTotal: number;
}

interface PayoutAccount {
  accountID: number;
  accountTypeID: number;
  accountName: string;
  account: string;
  subTypeID?: string;
  bank?: string;
  unionSubType: string;
}

interface Withdrawal {
  status: 0 | 1 | 2;
  money: number;
  account: string;
  unionSubType: string;
  create: number;
  moneyText?: string;
}

/** A parent's earnings from inviting others, in fen. */
export interface Purse {
  /** Credits and withdrawals, the latest first. The first entry's `currentTotal` is the current balance. */
  changes: Change[];
  rewards: { date: number; title: string; message: string; moneyText: string }[];
  accounts: PayoutAccount[];
  withdrawals: Withdrawal[];
}

/**
 * How many people registered or bought through an invitation, by the inviting parent's uid. `direct`
 * counts the parent's own invitees, `indirect` those whom they invited in turn.
 */
export const invited = {
  1001: { registered: { direct: 6, indirect: 5 }, bought: { direct: 2, indirect: 1 } },
};

export const balanceOf = ({ changes }: Purse) => changes[0]?.currentTotal ?? 0;

export function book(purse: Purse, typeID: Change['typeID'], money: number, create = Date.now()) {
  const id = purse.changes.length + 1;
  purse.changes.unshift({
    id,
    typeID,
    money,
    create,
    orderIDStr: `GX${create}${id}`,
    currentTotal: balanceOf(purse) + (typeID === 2 ? money : -money),
  });
}

const friends = ['赵先生', '吴女士', '欧阳女士', '刘先生', '何女士', '孙女士'];

function purseOfInviter(): Purse {
  const purse: Purse = {
    changes: [],
    rewards: [],
    accounts: [
      { accountID: 1, accountTypeID: 1, accountName: '林晓梅', account: '13800138000', unionSubType: '支付宝' },
    ],
    withdrawals: [],
  };
  friends.forEach((friend, index) => {
    const date = at(-60 + index * 9, '20:15');
    book(purse, 2, 1000, date);
    purse.rewards.unshift({
      date,
      title: '好友注册成功',
      message: `<p>您邀请的<b>${friend}</b>已注册Marevo，感谢您的分享。</p>`,
      moneyText: '+10贡献值',
    });
    if (index % 3) return;
    book(purse, 2, 9950, date + 40 * minute);
    purse.rewards.unshift({
      date: date + 40 * minute,
      title: '好友购买课程',
      message: `<p><b>${friend}</b>购买了数学Pluvo课程。</p>`,
      moneyText: '+99贡献值',
    });
  });
  const account = { account: '13800138000', unionSubType: '支付宝' };
  purse.withdrawals = [
    { ...account, status: 1, money: 5000, create: at(-8, '09:40') },
    {
      ...account,
      status: 2,
      money: 5000,
      create: at(-12, '21:06'),
      moneyText: '收款账户与实名信息不一致，请核对后重新提交',
    },
  ];
  book(purse, 1, 5000, at(-8, '09:40'));
  return purse;
}

/** The initial purses, by the parent's uid. */
export const purses = (): Record<number, Purse> => ({ 1001: purseOfInviter() });

export const newPurse = (): Purse => ({ changes: [], rewards: [], accounts: [], withdrawals: [] });
