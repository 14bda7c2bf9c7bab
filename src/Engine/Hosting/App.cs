using System.Reflection;

namespace BrindleCove.Engine.Hosting;

public enum LogKind
{
    Info,
    Warning,
    Error,
    Exception,
}

/// <summary>A line of the engine's console.</summary>
public sealed record LogLine(LogKind Kind, string Text, Exception? Error = null);

/// <summary>The program as a whole.</summary>
public static class App
{
    private static AppEvents Events => GameLoop.Current.Get<AppEvents>();
    private static IPlatform Platform => GameLoop.Current.Host.Platform;

    public static string Version { get; } = typeof(App).Assembly.GetName().Version!.ToString(3);
    public static int TargetFrameRate { get => Events.TargetFrameRate; set => Events.TargetFrameRate = value; }

    /// <summary>
    /// The player waits and has nothing to do: frames follow one another as soon as they can, and only as many are drawn as otherwise.
    /// What loads frame by frame is done sooner.
    /// </summary>
    public static bool IsInHurry { get => Events.IsInHurry; set => Events.IsInHurry = value; }

    public static DeviceFacts Device => Platform.Device;

    /// <summary>There is a picture. Tests mostly do without.</summary>
    public static bool IsSeen => GameLoop.Current.Host.Surface != null;

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => GameLoop.Current.Quit();

    /// <summary>The player was asked whether they leave, and don't: the next request to quit counts as the first again.</summary>
    public static void StayOpen() => Events.ForgetQuitRequest();

    /// <summary>The game is on its way out, which takes some frames. From now on they come even if the window is minimised.</summary>
    public static void BeginToLeave() => Events.IsLeaving = true;

    public static void Minimize() => Platform.Minimize();

    /// <summary>
    /// For moments in which nobody sees a pause. What was loaded before counts as old afterwards, so that the short
    /// collections during play needn't move it, and the memory that play will need stands ready.
    /// </summary>
    public static void CollectGarbage()
    {
        if (!GameLoop.Current.Host.IsAlone) return;
        GarbageRounds.Collect(); // what is new is younger than old for one more round
        GarbageRounds.Collect();
        GameLoop.Current.MemoryAhead.Touch();
    }

    /// <summary>In the background: what is called for the first time later on needn't be translated then.</summary>
    /// <param name="isNeededFirst">Classes that the game can't wait for.</param>
    /// <param name="assemblies">All of their code.</param>
    public static void PrepareCode(Predicate<Type> isNeededFirst, params IReadOnlyList<Assembly> assemblies)
    {
        if (IsSeen && !GameLoop.Current.Host.WorksInline) CodePreparation.Begin(isNeededFirst, assemblies);
    }

    /// <summary>From now on the screen doesn't go dark for whoever has the game in front of them and touches nothing.</summary>
    public static void KeepAwake() => Platform.KeepAwake();

    /// <summary>The desktop can show reminders, and the player lets it.</summary>
    public static bool CanRemind => Platform.CanRemind;

    /// <summary>
    /// Each is shown at its time, as long as the program runs and the player doesn't look. Takes the place of the last plan.
    /// </summary>
    public static void PlanReminders(IReadOnlyList<PlannedReminder> reminders) => Platform.PlanReminders(reminders);

    /// <summary>Only http and https; anything else is refused.</summary>
    public static void OpenUrl(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == "https" || address.Scheme == "http"))
            Platform.OpenUrl(url);
        else Log(LogKind.Error, $"Not an address for the browser: {url}");
    }

    /// <summary>To the clipboard.</summary>
    public static void Copy(string text) => Platform.Copy(text);

    /// <summary>The window is to be closed. Who answers false takes care of it; a second request ends the program.</summary>
    public static event Func<bool> QuitRequested { add => Events.QuitRequested += value; remove => Events.QuitRequested -= value; }

    /// <summary>Every line of the engine's console, the errors of callbacks among them.</summary>
    public static event Action<LogLine> LogMessage { add => Events.LogMessage += value; remove => Events.LogMessage -= value; }

    public static void Log(LogKind kind, string text) => Events.Write(new(kind, text));

    /// <param name="error">What went wrong.</param>
    /// <param name="during">Where: "OnUpdate of Hive".</param>
    public static void Log(Exception error, string? during = null) =>
        Events.Write(new(LogKind.Exception, during == null ? error.Message : $"{during}: {error.Message}", error));
}
