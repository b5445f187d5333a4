import type { KnowledgeNode } from './api';

/** The points that are judged: those without further ones below, and all of the third level. */
export const judgedPoints = (tree: KnowledgeNode[]): KnowledgeNode[] => tree.flatMap((chapter) => {
  if (!chapter.child?.length) return [chapter];
  return chapter.child.flatMap((part) => (part.child?.length ? part.child : [part]));
});

export const isStrong = ({ rate }: KnowledgeNode) => rate >= 85;
export const isWeak = ({ rate }: KnowledgeNode) => rate < 70;
