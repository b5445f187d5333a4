type Vant = typeof import('vant');

/** `<van-button>` is checked as the widget it is. */
type Widgets = { [Name in keyof Vant & string as `Van${Name}`]: Vant[Name] };

declare module 'vue' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  export interface GlobalComponents extends Widgets {}
}

export {};
