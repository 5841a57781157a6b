export { ExpandButton } from '@/ui/widgets';
