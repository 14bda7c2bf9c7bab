using System.Collections;

namespace BrindleCove.Game.Economy.Items;

/// <summary>What there is to know about trees.</summary>
public sealed class RanchItemManager : Manager
{
    private RanchItemInfoCollection _ranchItems = new();

    /// <exception cref="KeyNotFoundException">There is no such tree.</exception>
    public RanchItemInfo GetRanchItemInfo(int subType) =>
        FindRanchItemInfo(subType) ?? throw new KeyNotFoundException($"No ranch item {subType} in \"RanchItems\"");

    /// <summary>None for what content doesn't have, or no longer.</summary>
    public RanchItemInfo? FindRanchItemInfo(int subType) => _ranchItems.InfosBySubtype.GetValueOrDefault(subType);

    protected override IEnumerator PreloadAssets() => ReadNeededTable<RanchItemInfoCollection>(collection => _ranchItems = collection);
}
