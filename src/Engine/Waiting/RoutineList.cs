namespace BrindleCove.Engine.Waiting;

/// <summary>The running routines of one owner, oldest first.</summary>
internal sealed class RoutineList
{
    private Routine? _first;
    private Routine? _last;

    public void Add(Routine routine)
    {
        routine.Owner = this;
        routine.Previous = _last;
        if (_last == null) _first = routine;
        else _last.Next = routine;
        _last = routine;
    }

    public void Remove(Routine routine)
    {
        if (routine.Previous == null) _first = routine.Next;
        else routine.Previous.Next = routine.Next;
        if (routine.Next == null) _last = routine.Previous;
        else routine.Next.Previous = routine.Previous;
        (routine.Owner, routine.Previous, routine.Next) = (null, null, null);
    }

    public void StopAll()
    {
        // One that is just running its step leaves the list when the step ends. The end of another may take along who waited for it.
        for (var routine = _first; routine != null;)
        {
            var next = routine.Next;
            routine.Stop();
            routine = next == null || next.Owner == this ? next : _first;
        }
    }
}
