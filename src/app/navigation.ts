import { createNavigationContainerRef, type ParamListBase } from '@react-navigation/native';

/** The handle of the one navigation container. Not ready before a navigator is on screen. */
export const navigationRef = createNavigationContainerRef<ParamListBase>();
