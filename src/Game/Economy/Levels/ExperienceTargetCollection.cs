using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Levels;

/// <summary>How much experience each level takes, and what the player gets for leaving it. The last entry goes on for ever.</summary>
[ContentTable("ExperienceTargets")]
public sealed class ExperienceTargetCollection : ISerializationHooks
{
    public List<ExperienceTarget> ExperienceTargets = [];

    private readonly List<long> _totals = [];
    private ExperienceTarget[] ExperienceTargetsByLevel { get; set; } = [];

    /// <exception cref="InvalidDataException">The first level is missing, or one has no reward group or takes no experience.</exception>
    public void OnAfterDeserialize()
    {
        ExperienceTargets.Sort((x, y) => x.Level.CompareTo(y.Level));
        if (ExperienceTargets is not [{ Level: 1 }, ..]) throw new InvalidDataException("ExperienceTargets needs an entry for level 1");
        if (ExperienceTargets.Find(target => target.Experience <= 0 || target.RewardGroups.Count == 0) is { } broken)
            throw new InvalidDataException($"Level {broken.Level} in ExperienceTargets needs experience above 0 and a reward group");
        ExperienceTargetsByLevel =
            [.. Enumerable.Range(1, ExperienceTargets[^1].Level).Select(level => ExperienceTargets.Last(target => target.Level <= level))];
        _totals.Clear();
        _totals.Add(0);
    }

    /// <summary>The experience at which the level ends, counted from the beginning.</summary>
    public long GetTotal(int level)
    {
        while (_totals.Count <= level) _totals.Add(_totals[^1] + GetTarget(_totals.Count).Experience);
        return _totals[Math.Max(level, 0)];
    }

    /// <summary>The entry of the level, or of the nearest one below it.</summary>
    public ExperienceTarget GetTarget(int level) => ExperienceTargetsByLevel[Math.Clamp(level, 1, ExperienceTargetsByLevel.Length) - 1];
}

public sealed class ExperienceTarget
{
    public int Level;

    /// <summary>What this level alone takes.</summary>
    public int Experience;
    public List<RewardGroup> RewardGroups = [];
}

/// <summary>Level rewards for one group of players.</summary>
public sealed class RewardGroup
{
    public string GroupKey = "";
    public List<ExchangeData> Rewards = [];
}
