// Phones have the fonts in the build and their own mark for the focused control.
export {};
