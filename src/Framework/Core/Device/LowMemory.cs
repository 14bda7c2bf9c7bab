namespace BrindleCove.Framework.Core.Device;

/// <summary>
/// Tells when memory runs short. A desktop sends no such warning, so the game looks by itself after each full
/// collection: the runtime then knows how full the machine is.
/// </summary>
public sealed class LowMemory : EngineSystem
{
    private int _seenCollections;
    private bool _isShort;

    public static event Action Warning
    {
        add => GameLoop.Current.Get<LowMemory>().Warned += value;
        remove => GameLoop.Current.Get<LowMemory>().Warned -= value;
    }

    private event Action? Warned;

    public override IReadOnlyList<FrameStep> Steps => [FrameStep.Arrivals];

    public override void Run(FrameStep step)
    {
        var collections = GC.CollectionCount(GC.MaxGeneration);
        if (collections == _seenCollections) return;
        _seenCollections = collections;

        var memory = GC.GetGCMemoryInfo(GCKind.Any);
        var wasShort = _isShort;
        _isShort = memory.HighMemoryLoadThresholdBytes > 0 && memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;
        if (_isShort && !wasShort) Warned?.Invoke();
    }
}
