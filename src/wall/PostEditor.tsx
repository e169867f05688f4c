export const PostEditor = () => null;
