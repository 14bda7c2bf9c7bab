/*
 * Gathers the names of scenes, and of objects within them, as constants, partly passed on from the
 * framework so that both sides keep one spelling.
 */
using BrindleCove.Framework.Ui;
using BrindleCove.Framework.Ui.Quitting;

namespace BrindleCove.Game.Start;

public static class SceneNames
{
    public const string Welcome = QuitHelper.FirstScene;
    public const string Preloader = KnownScenes.Preloader;
    /// <summary>
    /// Spelled out here, not taken from KnownScenes.
    /// </summary>
    public const string GameContext = "GameContext";
    public const string Main = KnownScenes.Main;
    public const string Quit = KnownScenes.Quit;

    /// <summary>The root below which a scene has its camera.</summary>
    public const string CameraRoot = "CameraRoot";
    public const string MainCanvas = KnownScenes.MainCanvas;
    public const string PopupContainer = KnownScenes.PopupContainer;
}
