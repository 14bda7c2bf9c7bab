namespace BrindleCove.Framework.Ui;

/// <summary>Scenes for which the framework itself looks, and what it needs in them. The game builds them under these names.</summary>
public static class KnownScenes
{
    /// <summary>The loading screen.</summary>
    public const string Preloader = "Preloader";

    /// <summary>The island.</summary>
    public const string Main = "Main";

    /// <summary>Empty: the game ends there, after everything else has ended.</summary>
    public const string Quit = "Quit";

    /// <summary>Windows open on this canvas, below the container.</summary>
    public const string MainCanvas = "MainCanvas";
    public const string PopupContainer = "PopupContainer";
}
