namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// Everything that a lesson has locked, subscribed and started, with the way back. Whatever ends the lesson, nothing of it stays.
/// </summary>
public sealed class LessonTrace
{
    private readonly List<Change> _changes = [];

    private sealed record Change(string Name, Action Undo);

    /// <summary>Does it, unless a change of that name still holds.</summary>
    public void Do(string name, Action deed, Action undo)
    {
        if (Has(name)) return;
        Note(name, undo); // first: half a deed must be undone as well
        deed();
    }

    /// <summary>It is done already, and may be done several times.</summary>
    public void Note(string name, Action undo) => _changes.Add(new(name, undo));

    public bool Has(string name) => _changes.Exists(change => change.Name == name);

    /// <summary>Nothing happens if there is no change of that name.</summary>
    public void Undo(string name)
    {
        var index = _changes.FindIndex(change => change.Name == name);
        if (index < 0) return;
        var undo = _changes[index].Undo;
        _changes.RemoveAt(index);
        undo();
    }

    /// <summary>The newest first. One that fails keeps none of the others.</summary>
    public void UndoAll()
    {
        while (_changes.Count > 0)
        {
            var last = _changes[^1];
            _changes.RemoveAt(_changes.Count - 1);
            try
            {
                last.Undo();
            }
            catch (Exception error)
            {
                App.Log(error, $"taking back \"{last.Name}\" of a lesson");
            }
        }
    }
}
