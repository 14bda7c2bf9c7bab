using System.Collections;
using System.Globalization;

namespace BrindleCove.Game.Start;

/// <summary>The first scene of every start. It shows nothing and leads to the loading screen.</summary>
public sealed class WelcomeSceneLoader : Component
{
    private const int FramesPerSecond = 60;
    private const string Culture = "en-US";

    static WelcomeSceneLoader() => ProcessState.Reset += () => (FirstFrameTime, SecondFrameTime) = (0, 0);

    /// <summary>Seconds after the program began.</summary>
    public static float FirstFrameTime { get; private set; }
    public static float SecondFrameTime { get; private set; }

    protected override void OnStart() => StartRoutine(Load());

    private static IEnumerator Load()
    {
        App.TargetFrameRate = FramesPerSecond;
        FirstFrameTime = (float)Time.RealNow;
        TimerHelper.StartTimer("PreLoaderScene", "LoadScene");
        if (CultureInfo.CurrentCulture.Name != Culture)
            CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.GetCultureInfo(Culture);
        yield return null;

        SecondFrameTime = (float)Time.RealNow;
        Scenes.Load(SceneNames.Preloader);
        TimerHelper.EndTimer("PreLoaderScene", "LoadScene");
    }
}
