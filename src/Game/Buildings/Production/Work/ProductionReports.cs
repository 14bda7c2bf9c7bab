/*
 * Spreads the news of a recipe that was started, completed or claimed to the log, the tasks, the
 * signal bus, haptics and sounds. It changes no slot and saves nothing. Callers must have updated
 * the slot before Started and Completed, because amounts and states are read from it, while
 * Claimed needs the slot as it was before it was emptied.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Production.Work;

/// <summary>Lets quests, the log, the player's senses and everybody else know how the work goes on.</summary>
internal sealed class ProductionReports
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly TaskNotifyService _taskNotifyService = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly HapticFeedbackManager _hapticFeedbackManager = null!;

    public void Started(MapItemDefinition building, ProductionRecipe recipe, ProductionSlotModel slot)
    {
        LogManager.LogAction(LogConstants.PRODUCTION_STARTED, recipe.Product);
        var parameters = KeyValueParameters.Of(
            (TaskParameterConstants.RESOURCE_ITEM_TYPE, recipe.Product),
            (TaskParameterConstants.MAP_ITEM_SUB_TYPE, building.ItemSubType),
            (TaskParameterConstants.MAP_ITEM_TYPE, building.ItemType));
        // The amount is that of the slot, not of the recipe: a slot begun with 6 adds 6, even if
        // the recipe's own amount is 2. The slot must have been filled by then, since an empty one
        // holds 0.
        _taskNotifyService.NotifyProgress(TaskType.StartProduction, parameters, slot.ProductAmount, QuestNotifyStrategy.Adding);

        _hapticFeedbackManager.PlayFeedback(HapticPreset.LightImpact);
        _signalBus.Fire(new ProductionStartedSignal(building, recipe, slot));
        ShowAtWork(building);
        _soundManager.PlaySoundIfExists("productionStart");
    }

    public void Completed(MapItemDefinition building, ProductionModel model, ProductionSlotModel slot)
    {
        LogManager.LogAction(LogConstants.PRODUCTION_COMPLETED, slot.ResourceItemType);
        _hapticFeedbackManager.PlayFeedback(HapticPreset.LightImpact);
        _signalBus.Fire(new ProductionCompletedSignal(building, slot));
        // Producing also covers recipes that wait for their turn, so the building goes idle when
        // neither current nor waiting work is left. The finished slot must already have left that
        // state, or it would itself keep the building from going idle. Goods that wait to be
        // fetched don't count as work.
        if (!model.Slots.Exists(other => other.State == ProductionSlotState.Producing))
            _signalBus.Fire(new MapItemAnimationChangedSignal(building, MapItemFigure.Idle, true));
        _soundManager.PlaySoundOnceAFrame("productionFinish");
    }

    /// <param name="building">The workshop.</param>
    /// <param name="claimed">The place as it was.</param>
    /// <param name="goods">The goods of it, whatever they turned into.</param>
    /// <param name="all">Everything the player got.</param>
    public void Claimed(MapItemDefinition building, ProductionSlotModel claimed, IEnumerable<ExchangeData> goods,
        IReadOnlyList<ExchangeData> all)
    {
        // Goods that turned into something other than resource items don't count for the crafting
        // task. Each remaining entry is reported with its own type and amount.
        foreach (var item in goods.Where(item => item.Type == ExchangeType.ResourceItem))
        {
            var parameters = KeyValueParameters.Of((TaskParameterConstants.RESOURCE_ITEM_TYPE, item.SubType));
            _taskNotifyService.NotifyProgress(TaskType.CraftResourceItem, parameters, item.Value, QuestNotifyStrategy.Adding);
        }
        // Needs the state from before the slot was reset, as Reset sets the item type to 0.
        LogManager.LogAction(LogConstants.PRODUCTION_CLAIMED, claimed.ResourceItemType);
        _signalBus.Fire(new ProductionClaimedSignal(building, claimed, all));
    }

    public void ShowAtWork(MapItemDefinition building) =>
        _signalBus.Fire(new MapItemAnimationChangedSignal(building, MapItemFigure.Producing, true));
}
