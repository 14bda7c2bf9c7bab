namespace BrindleCove.Game.Economy.Rewards.Track;

/// <summary>Where on a bar some progress lies.</summary>
/// <param name="Targets">What the gifts ask for, the smallest first.</param>
/// <param name="IsEven">
/// The gifts stand at equal distances, however much each asks for; otherwise each step is as long as the others.
/// </param>
public sealed record TrackScale(IReadOnlyList<int> Targets, bool IsEven)
{
    /// <summary>From 0 to 1.</summary>
    public float PlaceOf(int progress)
    {
        if (Targets.Count == 0) return 0;
        if (!IsEven) return Math.Clamp(progress / (float)Math.Max(1, Targets[^1]), 0, 1);

        var (reached, previous) = (0, 0);
        foreach (var target in Targets)
        {
            if (progress < target) return (reached + (Math.Max(0, progress - previous) / (float)(target - previous))) / Targets.Count;
            (reached, previous) = (reached + 1, target);
        }
        return 1;
    }
}
