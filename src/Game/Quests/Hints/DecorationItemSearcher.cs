/*
 * Looks for map items that can give a decoration of the wanted subtype. The search runs in the
 * base class; this class supplies the kind of exchange and the test for one item, and shows a
 * remark when the search ends with nothing.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Finds where decorations come from. Says so if there are none.</summary>
public sealed class DecorationItemSearcher : RewardSearcher
{
    [Inject] private readonly IBuildingInfoManager _infos = null!;
    [Inject] private readonly IClaimableManager _claimableManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public override MapItemSearchResult FindMapItem(int subType)
    {
        var result = base.FindMapItem(subType);
        // Items that the story holds back count as found too, so the remark comes only when the
        // result is empty altogether.
        if (!result.Found) HintRemarks.NotFound(_tooltip, HintRemarks.GoodsNotFound, subType);
        return result;
    }

    protected override int ExchangeKind => ExchangeType.DecorationItem;

    /// <summary>
    /// An item with an info is judged by IsClearedFor alone; its gifts are looked at only when it
    /// has none.
    /// </summary>
    protected override bool Gives(MapItemDefinition item, int subType) => MapItemInfoManager.GetInfo(item) != null
        ? IsClearedFor(item, subType)
        : GiftsOf(item).Any(gift => gift.Type == ExchangeType.DecorationItem && gift.SubType == subType);

    /// <summary>What a building pays to whoever mends it, or comes for it again and again.</summary>
    private IEnumerable<ExchangeData> GiftsOf(MapItemDefinition building)
    {
        // The stage number is how many stages to leave out: at stage 2 of 3 only the third still
        // counts. Without restoration info the list is empty.
        var stages = _restorationManager.GetRestorableBuildingInfo(building)
            ?.RestorationRequirements.Skip(_restorationManager.GetRestorationStage(building)) ?? [];
        var gifts = stages.SelectMany(stage => stage.Rewards);
        return building.ItemType == MapItemType.ClaimableBuilding && !_claimableManager.IsClaimLimitReached(building)
            ? gifts.Concat(_infos.GetClaimableBuildingInfo(building.ItemSubType).PossibleRewards)
            : gifts;
    }
}
