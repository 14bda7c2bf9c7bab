namespace BrindleCove.Framework.Ui.Pools;

/// <summary>Holds one thing, which nobody has to put in order for the next user.</summary>
public class WrappedPoolable<T>(T value) : IWrappedPoolable<T>, IDisposablePoolable
{
    public virtual T Value { get; set; } = value;

    public virtual void Reset() { }

    public virtual void Dispose() => GC.SuppressFinalize(this);
}
