using System.Runtime.CompilerServices;

namespace BrindleCove.Engine.Hosting;

/// <summary>
/// What would be a static variable if a process ran one game only. Each <see cref="GameLoop"/> has its own, which outlives
/// a restart inside the process and ends with the loop.
/// </summary>
/// <param name="initial">Makes the first value; without it that is the default.</param>
public sealed class PerGame<T>(Func<T>? initial = null)
{
    public T Value
    {
        get => Own.Value!;
        set => Own.Value = value;
    }

    private StrongBox<T> Own
    {
        get
        {
            var kept = GameLoop.Current.Kept;
            if (!kept.TryGetValue(this, out var own)) kept.Add(this, own = new StrongBox<T>(initial == null ? default! : initial()));
            return (StrongBox<T>)own;
        }
    }
}
