namespace BrindleCove.Soak;

/// <summary>What the game holds in memory at comparable moments.</summary>
internal sealed class MemoryWatch
{
    private const double MostGrowth = 1.1;
    private const long Slack = 4_000_000;

    private readonly List<long> _samples = [];

    public bool IsGrowing => _samples.Skip(1).Any(bytes => bytes > (_samples[0] * MostGrowth) + Slack);

    public void Look() => _samples.Add(GC.GetTotalMemory(forceFullCollection: true));

    public override string ToString() => "MB " + string.Join(' ', _samples.Select(bytes => bytes / 1_000_000));
}
