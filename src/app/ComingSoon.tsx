export { ComingSoon as default } from '@/ui/widgets';
