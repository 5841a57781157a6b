// What other areas use of the portfolio. Everything else is reached by a route's name.
export { AddHoldingFlow, type AddHoldingsHandle, default as AddHoldings } from './AddHoldings';
export { InputField, SubmitButton } from './forms/fields';
export { default as PortfolioEmptyView } from './PortfolioEmptyView';
export {
  CardDetailText,
  EmptyTransaction,
  GradientCardForDetail,
  SortingTagWithIcon,
} from './widgets';
