export * from './asker';
export * from './change';
export * from './ListLoader';
export * from './Loader';
export * from './OnceOnly';
export * from './TypeAhead';
export * from './useLoader';
