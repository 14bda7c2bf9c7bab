using BrindleCove.Engine.Objects;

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
    public static string Version => throw new NotImplementedException();
    public static int TargetFrameRate { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static DeviceFacts Device => throw new NotImplementedException();

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => throw new NotImplementedException();
    public static void Minimize() => throw new NotImplementedException();

    /// <summary>Only http and https; anything else is refused.</summary>
    public static void OpenUrl(string url) => throw new NotImplementedException();

    /// <summary>To the clipboard.</summary>
    public static void Copy(string text) => throw new NotImplementedException();

    /// <summary>The window is to be closed. Who answers false takes care of it; a second request ends the program.</summary>
    public static event Func<bool> QuitRequested { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>Every line of the engine's console, the errors of callbacks among them.</summary>
    public static event Action<LogLine> LogMessage { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public static void Log(LogKind kind, string text) => throw new NotImplementedException();
    public static void Log(Exception error, string? during = null) => throw new NotImplementedException();
}
