using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Buildings.Claimables;

/// <summary>How often a building has given something.</summary>
public sealed class ClaimableMapItemModel(string mapItemDefinitionId)
{
    public const int NoBooster = -1;

    public ClaimableMapItemModel(WispClaimableMapItemData saved) : this(saved.MapItemDefinitionId ?? "") =>
        (ClaimCount, BoosterId, BoosterClaimCount) = (saved.ClaimCount, saved.BoosterId, saved.BoosterClaimCount);

    public string MapItemDefinitionId { get; } = mapItemDefinitionId;

    /// <summary>Since it was made or last restored.</summary>
    public int ClaimCount { get; set; }

    /// <summary>What makes it give more, if anything does.</summary>
    public int BoosterId { get; set; } = NoBooster;
    public int BoosterClaimCount { get; set; }

    public WispClaimableMapItemData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        ClaimCount = ClaimCount,
        BoosterId = BoosterId,
        BoosterClaimCount = BoosterClaimCount,
    };
}
