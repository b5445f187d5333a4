import { useFamily } from '@/kits/pupil';

const mostChildren = 5;

export const hasAllChildren = () => useFamily().children.length >= mostChildren;
