/*
 * Hands the arguments to GameHost.Run, whose result becomes the exit code.
 */
using BrindleCove.Desktop;

return GameHost.Run(args);
