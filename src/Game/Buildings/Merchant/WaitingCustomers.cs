using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>Nobody asks for milk before there can be a goat: whoever wants what the player can have by now steps in front of the others.</summary>
internal sealed class WaitingCustomers
{
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly IGoodsFinder _goodsFinder = null!;

    /// <summary>For the places of the board that have become free.</summary>
    public void CallForward(MerchantModel merchant, int places)
    {
        for (var place = merchant.Orders.Count(order => order.SortOrder != 0); place < places; place++)
        {
            if (merchant.Orders.Skip(place).FirstOrDefault(CanBeServed) is not { } next) return;
            merchant.MoveOrder(next, place);
        }
    }

    private bool CanBeServed(MerchantOrderModel order) =>
        order.Requirements.TrueForAll(wanted => wanted.Type != ExchangeType.ResourceItem || CanHave(wanted.SubType));

    private bool CanHave(int goods)
    {
        if (_buildingInfoManager.GetRecipe(goods) is not { } recipe) return _goodsFinder.LiesInReach(goods);
        var maker = _buildingInfoManager.GetBuildingInfoPairOfResourceItem(goods);
        return recipe.UnlockLevel <= _levelManager.GetLevel() && recipe.RequiredQuestIds.TrueForAll(_storyQuestManager.IsFinished)
            && (!_buildingInfoManager.IsRestorableBuilding(maker.SubType)
                || _restorationManager.IsAnyRestorationFinished(MapTypeHelper.BaseMapIndex, maker.MapItemType, maker.SubType));
    }
}
