import type { KnowledgeNode } from './api';

/** Returns the points that are rated as strong or weak: the leaves of the tree, cut off at the third level. */
export const judgedPoints = (tree: KnowledgeNode[]): KnowledgeNode[] => tree.flatMap((chapter) => {
  if (!chapter.child?.length) return [chapter];
  return chapter.child.flatMap((part) => (part.child?.length ? part.child : [part]));
});

export const isStrong = ({ rate }: KnowledgeNode) => rate >= 85;
export const isWeak = ({ rate }: KnowledgeNode) => rate < 70;
