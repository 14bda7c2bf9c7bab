namespace BrindleCove.Framework.Program.OutsideServices;

/// <summary>
/// Stands in for a service outside the game that a desktop doesn't have. It takes everything a working one would, and
/// writes down what reached it.
/// </summary>
public abstract class OutsideService(string name)
{
    protected void Note(string what) => App.Log(LogKind.Info, $"{name}: {what}");

    protected void NoteEvent(string eventName, IEnumerable<string> values)
    {
        var told = string.Join(", ", values);
        Note(told.Length == 0 ? eventName : $"{eventName} ({told})");
    }

    /// <summary>Answers like a distant service, never inside the call.</summary>
    protected static void Answer(Action callback) => Later(callback).Forget();

    private static async Task Later(Action callback)
    {
        await Wait.NextFrame;
        callback();
    }
}
