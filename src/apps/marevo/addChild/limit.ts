import { useFamily } from '@/kits/family';

const mostChildren = 5;

export const hasAllChildren = () => useFamily().children.length >= mostChildren;
