using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Common.Hints;

/// <summary>Goods that one building needs together.</summary>
/// <param name="InitialResourceType">The one whose hint was tapped.</param>
/// <param name="Requirements">All of them.</param>
/// <param name="SourceMapItem">The building.</param>
public sealed record ChainResourceHintData(int InitialResourceType, IReadOnlyList<ExchangeData> Requirements,
    MapItemDefinition SourceMapItem)
{
    /// <summary>None until one is added.</summary>
    public Dictionary<ExchangeTypeTuple, Func<bool>>? RequirementCheckers { get; private set; }

    /// <summary>What the player is led to. Coins may be paid last.</summary>
    public IEnumerable<ExchangeData> Goods => Requirements.Where(needed => needed.Type == ExchangeType.ResourceItem);

    /// <summary>Also says when there is enough of it, such as what the building has got already. The first one counts.</summary>
    public void AddRequirementChecker(ExchangeTypeTuple needed, Func<bool> isCovered) =>
        (RequirementCheckers ??= []).TryAdd(needed, isCovered);

    public bool IsCovered(ExchangeTypeTuple needed) => RequirementCheckers?.GetValueOrDefault(needed)?.Invoke() ?? false;
}
