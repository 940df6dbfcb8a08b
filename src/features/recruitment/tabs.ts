// The tabs of an application, in their order. A new tab is a view of its own and a row here.
import type { ApplicationTab } from './tab';

export const tabs: readonly ApplicationTab[] = [];
