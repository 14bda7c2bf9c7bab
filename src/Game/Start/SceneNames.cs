using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Game.Start;

public static class SceneNames
{
    public const string Welcome = QuitHelper.FirstScene;
    public const string Preloader = "Preloader";
    public const string GameContext = "GameContext";
    public const string Main = "Main";

    /// <summary>Empty: the game ends there, after everything else has ended.</summary>
    public const string Quit = "Quit";

    /// <summary>The root below which a scene has its camera.</summary>
    public const string CameraRoot = "CameraRoot";
    public const string MainCanvas = "MainCanvas";
    public const string PopupContainer = "PopupContainer";
}
