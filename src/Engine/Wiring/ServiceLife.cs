using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Wiring;

/// <summary>Calls the services of a context: at its start, every frame, and at its end.</summary>
internal sealed class ServiceLife(IReadOnlyList<Service> made)
{
    private (Action Tick, string Name)[] _ticks = [];

    public void Initialize()
    {
        _ticks = [.. InOrder<ITickable>(made).Select(tickable => ((Action)tickable.Tick, $"Tick of {tickable.GetType().Name}"))];
        foreach (var service in InOrder<IInitializable>(made))
            Guard.Run(service, static service => service.Initialize(), static service => $"Initialize of {service.GetType().Name}");
    }

    public void Tick()
    {
        for (var i = 0; i < _ticks.Length; i++) Guard.Run(_ticks[i].Tick, _ticks[i].Name);
    }

    /// <summary>The last made goes first, within its group.</summary>
    public void Dispose()
    {
        _ticks = []; // one of them may have ended all, and the others would go on in this frame
        foreach (var service in made.Reverse().OrderBy(service => service.Binding.DisposeGroup).ToList())
        {
            if (service.Instance is IDisposable disposable)
                Guard.Run(disposable, static one => one.Dispose(), static one => $"Dispose of {one.GetType().Name}");
        }
    }

    private static IEnumerable<T> InOrder<T>(IReadOnlyList<Service> made) =>
        made.OrderBy(service => service.Binding.Index).Select(service => service.Instance).OfType<T>();
}
