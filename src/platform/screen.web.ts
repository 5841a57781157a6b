import { Dimensions } from 'react-native';

const WIDEST = 430;
const LOWEST = 568;
const HIGHEST = 932;

const { width, height } = Dimensions.get('window');

/** A browser window of any shape becomes a phone: never wider than one, never absurdly low or high. */
export const screen = {
  width: Math.min(width, WIDEST),
  height: Math.min(Math.max(height, LOWEST), HIGHEST),
};
