/*
 * Declines to show a choice of rewards: false is returned and onSelected is not run.
 */
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.StandIns;

/// <summary>There is nothing to choose from.</summary>
public sealed class NoSelectableRewards : StandIn<ISelectableRewardManager>, ISelectableRewardManager
{
    public bool ShowSelectionRewardPopup(MapItem mapItem, Action onSelected) => false;
}
