import './platform/screen/screen.css';
import './shell/shell.css';
import './styles/shared.css';
import { launch } from './shell/launch';

void globalThis.page_ready.then(launch);
