import './platform/screen/screen.css';
import './shell/shell.css';
import './styles/shared.css';
import { launch } from './shell/launch';

// Many texts are read once, at launch.
void globalThis.catalogue_loaded.then(launch);
