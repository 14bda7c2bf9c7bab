namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>The scenes of a game, and what one finds in them by its name.</summary>
public static class SceneNames
{
    /// <summary>The program starts with it, and a new beginning, too.</summary>
    public const string Welcome = "Welcome";

    /// <summary>The loading screen.</summary>
    public const string Preloader = "Preloader";
    public const string GameContext = "GameContext";

    /// <summary>The island.</summary>
    public const string Main = "Main";

    /// <summary>Empty: the game ends there, after everything else has ended.</summary>
    public const string Quit = "Quit";

    /// <summary>The root below which a scene has its camera.</summary>
    public const string CameraRoot = "CameraRoot";
    public const string MainCanvas = "MainCanvas";

    /// <summary>On the main canvas: all windows stand there.</summary>
    public const string PopupContainer = "PopupContainer";
}
