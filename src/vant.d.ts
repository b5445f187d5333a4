type Vant = typeof import('vant');

/** Types Vant's components globally, so that tags such as `<van-button>` are type-checked. */
type Widgets = { [Name in keyof Vant & string as `Van${Name}`]: Vant[Name] };

declare module 'vue' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  export interface GlobalComponents extends Widgets {}
}

export {};
