namespace BrindleCove.Framework.Ui.Quitting;

/// <summary>What happens when the game is asked to quit.</summary>
public enum QuitActionType
{
    NoAction = 0,
    Quit = 1,
    Minimize = 2,
    NativeQuit = 3,
}
