using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Hints;

/// <summary>Goods that one building needs together.</summary>
/// <param name="InitialResourceType">The one whose hint was tapped.</param>
/// <param name="Requirements">All of them.</param>
/// <param name="SourceMapItem">The building.</param>
public sealed record ChainResourceHintData(int InitialResourceType, IReadOnlyList<ExchangeData> Requirements,
    MapItemDefinition SourceMapItem)
{
    private readonly Dictionary<int, Func<bool>> _requirementCheckers = [];

    /// <summary>What the player is led to. Coins may be paid last.</summary>
    public IEnumerable<ExchangeData> Goods => Requirements.Where(needed => needed.Type == ExchangeType.ResourceItem);

    /// <summary>Also says when there is enough of it, such as what the building has got already.</summary>
    public void AddRequirementChecker(int resourceItemType, Func<bool> isCovered) =>
        _requirementCheckers.TryAdd(resourceItemType, isCovered);

    public bool IsCovered(int resourceItemType) => _requirementCheckers.GetValueOrDefault(resourceItemType)?.Invoke() ?? false;
}
