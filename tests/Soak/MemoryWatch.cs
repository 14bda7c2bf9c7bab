namespace BrindleCove.Soak;

/// <summary>What the game holds in memory at comparable moments.</summary>
internal sealed class MemoryWatch
{
    private const double MostGrowth = 1.1;
    private const long Slack = 4_000_000;

    private readonly List<long> _samples = [];

    /// <summary>In the first half of the time there are still islands to see for the first time, and sounds to hear.</summary>
    public bool IsGrowing => _samples.Skip(_samples.Count / 2).ToList() is [var first, .. var later]
        && later.Exists(bytes => bytes > (first * MostGrowth) + Slack);

    public void Look() => _samples.Add(GC.GetTotalMemory(forceFullCollection: true));

    public override string ToString() => "MB " + string.Join(' ', _samples.Select(bytes => bytes / 1_000_000));
}
