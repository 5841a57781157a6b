export * from './asker';
export * from './ListLoader';
export * from './Loader';
export * from './OnceOnly';
export * from './TypeAhead';
export * from './useLoader';
