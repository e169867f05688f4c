export type IconSet = 'material' | 'material-community' | 'font-awesome' | 'feather' | 'ionicons';

/** Event configurations name icons in older ways than the fonts do, and some by another set. */
export function translateIconName(name: string, type: string): string {
  const dashed = name.replace(/_/g, '-');
  if (type === 'material-community') {
    return dashed
      .replace('settings', 'cog')
      .replace('file-document-box-multiple-outline', 'text-box-multiple-outline');
  }
  if (type === 'material') {
    return dashed
      .replace('folder-shared-outlined', 'folder-shared')
      .replace(/^thumbs-up$/, 'thumb-up')
      .replace(/^checkbox$/, 'check-box');
  }
  return dashed;
}
