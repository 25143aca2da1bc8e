// A browser has no plug-ins. The shell of a phone puts their script in place of this file.
