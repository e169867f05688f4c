// Metro points this at the app, or at the component gallery when GALLERY is set.
import 'app-entry';
