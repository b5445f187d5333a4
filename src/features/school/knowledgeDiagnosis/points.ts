import type { KnowledgeNode } from './api';

/** Returns the knowledge points to judge as strong or weak. These are the leaves of the tree; anything below the third level is ignored. */
export const judgedPoints = (tree: KnowledgeNode[]): KnowledgeNode[] =>
  tree.flatMap((chapter) => {
    if (!chapter.child?.length) return [chapter];
    return chapter.child.flatMap((part) => (part.child?.length ? part.child : [part]));
  });

export const isStrong = ({ rate }: KnowledgeNode) => rate >= 85;
export const isWeak = ({ rate }: KnowledgeNode) => rate < 70;
