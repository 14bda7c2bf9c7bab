/*
 * Handles tasks that are counted from reports of markets, taverns, ports and fires. Most handlers
 * here supply only a task type, a building and a title key, and inherit their hint from
 * BuildingDeedTaskHandler, which shows the building with the subtype that the task names. The
 * market handler stands apart: it takes its merchant from a parameter of its own and can tell
 * whether a fitting order is ready. The tavern and energy handlers extend the inherited hint, one
 * with a tooltip and one with a map.
 */
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Quests.Tasks.Trade;

/// <summary>Serve customers of a market.</summary>
public sealed class CompleteOrderTaskHandler : BasicTaskHandler
{
    [Inject] private readonly IMerchantManager _merchantManager = null!;

    public override TaskType TaskType => TaskType.CompleteOrder;

    /// <summary>Some ask for a customer who wants just this, wherever she waits: she comes when somebody looks at the board.</summary>
    public override bool IsTaskReadyToComplete(QuestTaskModel task)
    {
        // Without a default market, or with one that has no id, there is nowhere to look for
        // orders, so nothing is ready.
        if (_merchantManager.GetDefaultMapItemDefinition() is not { Id: { } market }) return false;
        var goods = task.TaskInfo.Goods();
        // Goods of 0 mean that the task names none, so one ready order of whatever kind is enough.
        if (goods == 0) return _merchantManager.GetReadyOrderCount(MapTypeHelper.BaseMapIndex, market) > 0;
        // For named goods an order has to pass three tests: it wants only these goods, it can be
        // completed now, and it isn't being deleted. With goods 7, a ready order whose OnlyGoods
        // is 7 counts, while one for 8 doesn't. A market without a model yields null, which the
        // comparison with true turns into false.
        return _merchantManager.GetMerchantModel(MapTypeHelper.BaseMapIndex, market)?.Orders.Any(order =>
            order.OnlyGoods == goods && _merchantManager.IsReadyToComplete(order) && !_merchantManager.IsDeleting(order)) == true;
    }

    public override void ShowHint(QuestTaskModel task) => TaskHintHelper.ShowMapItem(MapItemType.MerchantBuilding, MerchantOf(task));
    public override void SetThumbnailSprite(Image image, QuestTaskModel task) =>
        ThumbnailProvider.SetSprite(image, ThumbnailBundle, ThumbnailPrefix + MerchantOf(task));
    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.completeorder";

    /// <summary>
    /// The merchant type serves both as the subtype for the map hint and as the end of the
    /// thumbnail's name, so content must use one spelling for both.
    /// </summary>
    private static string MerchantOf(QuestTaskModel task) => task.TaskInfo.TaskParameters.GetParam(TaskParameterConstants.MERCHANT_TYPE);
}

/// <summary>Cook for the guests of a tavern.</summary>
public sealed class CompleteAnyTavernOrderXTimesTaskHandler : BuildingDeedTaskHandler, IItemRestorationRequiredTaskHandler
{
    [Inject] private readonly PotsAhead _potsAhead = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public override TaskType TaskType => TaskType.CompleteAnyTavernOrderXTimes;
    protected override MapItemType Building => MapItemType.TavernBuilding;

    /// <summary>Whoever can't cook anything yet hears which dish is nearest, and what to get for it.</summary>
    public override void ShowHint(QuestTaskModel task)
    {
        // The way to the tavern is shown first, so the player gets it even if the checks below end
        // the method without a tooltip.
        base.ShowHint(task);
        // The tooltip needs all three: a nearest order, at least one missing requirement, and a
        // known dish. If the recipe lacks nothing, the count is 0 and no tooltip appears, since
        // there is nothing to get.
        if (_potsAhead.FindNearest() is not { } order
            || _requiredAmountChecker.GetMissingRequirements(order.Recipe) is not { Count: > 0 } missing
            || _buildingInfoManager.Table<TavernFoodInfoCollection>().Find(order.FoodType) is not { } dish) return;
        _tooltip.AnimateShow("tavern.nearest",
            ["dish", LocalizationManager.GetLocalizedString(dish.TranslationKey), "goods", _goodsNames.Count(missing)]);
    }

    protected override string GetTitleKey(QuestTaskModel task) => "tavern.task.complete.any.order";
}

/// <summary>Reach the last gift of a tavern.</summary>
public sealed class CompleteTavernRewardTrackXTimesTaskHandler : BuildingDeedTaskHandler, IItemRestorationRequiredTaskHandler
{
    public override TaskType TaskType => TaskType.CompleteTavernRewardTrackXTimes;
    protected override MapItemType Building => MapItemType.TavernBuilding;
    protected override string GetTitleKey(QuestTaskModel task) => "tavern.task.complete.reward.track";
}

/// <summary>Load barrels at a port.</summary>
public sealed class LoadBarrelTaskHandler : BuildingDeedTaskHandler, IItemRestorationRequiredTaskHandler
{
    public override TaskType TaskType => TaskType.LoadBarrel;
    protected override MapItemType Building => MapItemType.CargoPortBuilding;
    protected override string GetTitleKey(QuestTaskModel task) => "task.cargoport.loadbarrel";
}

/// <summary>See ships off.</summary>
public sealed class SendShipTaskHandler : BuildingDeedTaskHandler, IItemRestorationRequiredTaskHandler
{
    public override TaskType TaskType => TaskType.SendShip;
    protected override MapItemType Building => MapItemType.CargoPortBuilding;
    protected override string GetTitleKey(QuestTaskModel task) => "task.cargoport.sendship";
}

/// <summary>Win energy at a fire or by fishing.</summary>
public sealed class GainEnergyTaskHandler : BuildingDeedTaskHandler
{
    public override TaskType TaskType => TaskType.GainEnergy;
    protected override MapItemType Building => MapItemType.FurnaceBuilding;
    protected override string GetTitleKey(QuestTaskModel task) => "task.mapitem.furnace.gainenergy";

    public override void ShowHint(QuestTaskModel task)
    {
        // A task that is tied to one map gets a hint for that map; without such a tie the
        // inherited hint looks for the building by type and subtype alone.
        if (task.OnlyMapIndex is { } map) TaskHintHelper.ShowMapItem(map, Building, task.TaskInfo.SubType());
        else base.ShowHint(task);
    }
}
