namespace BrindleCove.Engine.Waiting;

/// <summary>Those who wait for a moment of one clock. However many sleep, only those that are due are looked at.</summary>
/// <param name="giveBack">Gets whoever needn't be woken any more.</param>
internal sealed class SleeperQueue(Action<Sleeper> giveBack)
{
    private const int Few = 256;

    private readonly PriorityQueue<Sleeper, double> _sleepers = new();
    private int _room = Few;

    public IEnumerable<Sleeper> All => _sleepers.UnorderedItems.Select(static item => item.Element);

    public void Add(Sleeper sleeper, double due)
    {
        if (_sleepers.Count >= _room) DropIdle();
        _sleepers.Enqueue(sleeper, due);
    }

    public void TakeDue(double now, List<Sleeper> into)
    {
        while (_sleepers.TryPeek(out var sleeper, out var due) && due <= now)
        {
            _sleepers.Dequeue();
            into.Add(sleeper);
        }
    }

    /// <summary>
    /// Each return to the game begins the waits of all its timers anew. The old ones would lie here for as long as a tree takes to grow.
    /// </summary>
    private void DropIdle()
    {
        var all = _sleepers.UnorderedItems.ToArray();
        _sleepers.Clear();
        foreach (var (sleeper, due) in all)
        {
            if (sleeper.IsIdle) giveBack(sleeper);
            else _sleepers.Enqueue(sleeper, due);
        }

        _room = Math.Max(Few, 2 * _sleepers.Count);
    }
}
