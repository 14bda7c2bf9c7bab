using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Objects;

/// <summary>What was marked by <see cref="EngineObject.Destroy"/> and leaves in the next destroy step.</summary>
internal sealed class Graveyard(Clocks clocks)
{
    private readonly List<EngineObject> _marked = [];
    private readonly PriorityQueue<EngineObject, double> _later = new();

    public void Add(EngineObject marked) => _marked.Add(marked);
    public void AddLater(EngineObject later, float seconds) => _later.Enqueue(later, clocks.Now + seconds);

    public void Empty()
    {
        while (_later.TryPeek(out _, out var due) && due <= clocks.Now) _later.Dequeue().Destroy();

        // The last words of one may mark others.
        for (var i = 0; i < _marked.Count; i++) _marked[i].DestroyNow();
        _marked.Clear();
    }
}
