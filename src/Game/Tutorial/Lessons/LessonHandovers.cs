namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Keeps what a lesson leaves behind on purpose, until a later one ends it.</summary>
public sealed class LessonHandovers
{
    private readonly Dictionary<LessonHandover, LessonTrace> _open = [];

    /// <summary>What is left behind right now.</summary>
    public IEnumerable<LessonHandover> Open => _open.Keys;

    /// <summary>Moves changes out of the trace of a lesson that is about to end.</summary>
    public void Give(LessonHandover handover, LessonTrace from, params IReadOnlyList<string> changes)
    {
        if (!_open.TryGetValue(handover, out var kept)) _open.Add(handover, kept = new());
        foreach (var change in changes)
            if (from.Take(change) is { } undo) kept.Do(change, () => { }, undo);
    }

    /// <summary>Undoes what was left behind; nothing happens if there is nothing.</summary>
    public void End(LessonHandover handover)
    {
        if (_open.Remove(handover, out var kept)) kept.UndoAll();
    }
}
