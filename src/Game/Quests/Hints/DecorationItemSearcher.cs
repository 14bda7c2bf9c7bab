using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Claimables;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Finds where decorations come from. Says so if there are none.</summary>
public sealed class DecorationItemSearcher : RewardSearcher
{
    [Inject] private readonly IBuildingInfoManager _infos = null!;
    [Inject] private readonly IClaimableManager _claimableManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public override MapItemSearchResult FindMapItem(int subType)
    {
        var result = base.FindMapItem(subType);
        if (!result.Found) HintRemarks.NotFound(_tooltip, "ui.tooltip.hint.resourcenotfound", subType);
        return result;
    }

    protected override int ExchangeKind => ExchangeType.DecorationItem;

    protected override bool Gives(MapItemDefinition item, int subType)
    {
        if (MapItemInfoManager.GetInfo(item) != null) return IsClearedFor(item, subType);
        if (item.ItemType != MapItemType.ClaimableBuilding || _claimableManager.IsClaimLimitReached(item)) return false;
        var info = _infos.GetClaimableBuildingInfo(item.ItemSubType);
        return info.BaseRewards.Concat(info.BoosterInfos.SelectMany(booster => booster.BoostedRewards))
            .Any(reward => reward.Type == ExchangeType.DecorationItem && reward.SubType == subType);
    }
}
