/*
 * Prepares code if this game hasn't yet, then starts a routine that spans two frames. The first
 * sets the frame rate and culture and notes the time; the second notes it again and loads the
 * preloader. Both times share one PerGame tuple, which the static properties read.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Game.Start.Preloading;

namespace BrindleCove.Game.Start;

/// <summary>The first scene of every start. It shows nothing and leads to the loading screen.</summary>
public sealed class WelcomeSceneLoader : Component
{
    private const int FramesPerSecond = 60;
    private const string Culture = "en-US";

    private static readonly PerGame<bool> IsCodePrepared = new(); // a restart finds it ready
    private static readonly PerGame<(float First, float Second)> FrameTimes = new();

    /// <summary>Seconds after the program began.</summary>
    public static float FirstFrameTime => FrameTimes.Value.First;
    public static float SecondFrameTime => FrameTimes.Value.Second;

    protected override void OnStart()
    {
        if (!IsCodePrepared.Value)
            App.PrepareCode(IsOfEachStart, typeof(Service).Assembly, typeof(WelcomeSceneLoader).Assembly, typeof(App).Assembly);
        IsCodePrepared.Value = true;
        StartRoutine(Load());
    }

    /// <summary>
    /// Picks services and installers, the base types included, from the three assemblies.
    /// </summary>
    private static bool IsOfEachStart(Type type) => type.IsAssignableTo(typeof(Service)) || type.IsAssignableTo(typeof(Installer));

    private static IEnumerator Load()
    {
        App.TargetFrameRate = FramesPerSecond;
        App.IsInHurry = true;
        // The second time stays 0 until the next frame has come.
        FrameTimes.Value = ((float)Time.RealNow, 0);
        TimerHelper.StartTimer(LoadingReport.PreloaderScene, "LoadScene");
        // Reaches threads that have set no culture of their own: under de-DE, 1.5 would be written
        // as "1,5".
        if (CultureInfo.CurrentCulture.Name != Culture)
            CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.GetCultureInfo(Culture);
        yield return null;

        // The tuple is replaced whole, so the first time is carried over.
        FrameTimes.Value = (FirstFrameTime, (float)Time.RealNow);
        Scenes.Load(SceneNames.Preloader);
        TimerHelper.EndTimer(LoadingReport.PreloaderScene, "LoadScene");
    }
}
