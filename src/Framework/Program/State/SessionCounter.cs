namespace BrindleCove.Framework.Program.State;

/// <summary>Counts the starts of the game on this machine, restarts among them; the first is 1.</summary>
public sealed class SessionCounter
{
    private const string SessionIndexKey = "SessionIndexKey";

    public SessionCounter()
    {
        CurrentSessionIndex = Preferences.GetInt(SessionIndexKey) + 1;
        Preferences.Set(SessionIndexKey, CurrentSessionIndex);
        Preferences.Flush();
        App.Log(LogKind.Info, $"SessionCounter: {CurrentSessionIndex}");
    }

    public int CurrentSessionIndex { get; }
}
