/*
 * Keeps a short trail of finger positions, from which CameraPositionController takes each drag
 * step and, on release, the throw from Oldest to Newest.
 */
namespace BrindleCove.Game.Map.Cameras;

/// <summary>Where the finger was in the last moments. They decide how far the camera glides.</summary>
internal sealed class DragHistory
{
    private const float DragHistoryDatumLifeSpan = 0.166f;

    private readonly Queue<DragHistoryDatum> _data = new();
    /// <summary>
    /// Held apart from the queue, so Newest can be read even after DropOld has emptied it. Oldest
    /// would throw then, so check Count first.
    /// </summary>
    private DragHistoryDatum _newest;

    public int Count => _data.Count;
    public Vector2 Oldest => _data.Peek().Position;
    public Vector2 Newest => _newest.Position;

    public void Begin(Vector2 position)
    {
        _data.Clear();
        Add(position);
    }

    public void Add(Vector2 position)
    {
        _newest = new(position, Time.Now);
        _data.Enqueue(_newest);
    }

    public void DropOld()
    {
        while (_data.TryPeek(out var oldest) && Time.Now - oldest.InputTime > DragHistoryDatumLifeSpan) _data.Dequeue();
    }

    private readonly record struct DragHistoryDatum(Vector2 Position, double InputTime);
}
