import { wp } from '@/core/theme';

/** A cover, 87 % of the screen wide, fills what the card's two edges leave free. */
export const CARD_EDGE = wp(3.5);
export const CARD_MARGIN = wp(3);
