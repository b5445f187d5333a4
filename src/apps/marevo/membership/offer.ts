import { link, type Link } from '@/core/navigation';

export const membershipOffer = (): Link => link('main.buyIntroduce365');
