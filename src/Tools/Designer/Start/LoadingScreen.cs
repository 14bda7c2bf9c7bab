using System.Collections;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Start.Preloading;

namespace BrindleCove.Tools.Designer.Start;

/// <summary>Presses "Play": whoever works on an island has seen the title often enough.</summary>
internal static class LoadingScreen
{
    private static VelButton? PlayButton =>
        Scenes.IsLoaded(SceneNames.Preloader)
            && Contexts.Of(SceneNames.Preloader).Resolve<PreloaderView>().PlayButton is { Object.ActiveInHierarchy: true } button
            ? button : null;

    /// <summary>Ends as soon as everything behind the loading screen is ready.</summary>
    public static IEnumerator WaitForButton()
    {
        while (PlayButton == null) yield return null;
    }

    public static IEnumerator Leave()
    {
        while (PlayButton == null && Scenes.IsLoaded(SceneNames.Preloader)) yield return null; // after a jump there is none
        PlayButton?.Clicked.Invoke();
    }
}
