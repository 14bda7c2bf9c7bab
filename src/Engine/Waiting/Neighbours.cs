namespace BrindleCove.Engine.Waiting;

/// <summary>
/// Objects that lie side by side in memory. Where something new is written into an old object, the collector of garbage looks
/// at everything around it, so those that are written to all the time had better be among themselves.
/// </summary>
internal sealed class Neighbours<T>
    where T : class, new()
{
    private const int Many = 64;

    private readonly Stack<T> _unused = new(Many);

    public T Next()
    {
        if (_unused.Count == 0)
        {
            for (var i = 0; i < Many; i++) _unused.Push(new());
        }

        return _unused.Pop();
    }
}
