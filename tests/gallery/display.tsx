/*
 * Joins table, card and chart samples; a repeated key takes the later group's.
 */
import { Cards } from './display/cards';
import { Charts } from './display/charts';
import { Tables } from './display/tables';
import type { GallerySection } from './Gallery';

const display: GallerySection = { ...Tables, ...Cards, ...Charts };
export default display;
