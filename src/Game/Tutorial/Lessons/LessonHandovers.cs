namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Keeps what a lesson leaves behind on purpose, however it ends.</summary>
public sealed class LessonHandovers
{
    private readonly Dictionary<LessonHandover, Action> _open = [];

    /// <summary>What is left behind right now.</summary>
    public IEnumerable<LessonHandover> Open => _open.Keys;

    /// <summary>Does it, unless it still holds: a lesson may begin several times.</summary>
    public void Begin(LessonHandover handover, Action deed, Action undo)
    {
        if (_open.TryAdd(handover, undo)) deed();
    }

    /// <summary>Undoes what was left behind; nothing happens if there is nothing.</summary>
    public void End(LessonHandover handover)
    {
        if (_open.Remove(handover, out var undo)) undo();
    }
}
