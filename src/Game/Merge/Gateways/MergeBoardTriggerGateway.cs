/*
 * Turns what happens on the board into calls on the orders, the player's balance and the effects
 * on screen. Removals, creations, moves and merges end in the same TellRequiredItems call, which
 * takes no item and so isn't told which change caused it. Consuming an item also pays its reward,
 * while a landing shows praise without telling the orders. No state is kept between calls.
 */
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.Game.Merge.Gateways;

/// <summary>Keeps the orders informed, pays for what is used up, and praises.</summary>
public sealed class MergeBoardTriggerGateway : IMergeBoardTriggerGateway
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;
    [Inject] private readonly MergeOrderManager _mergeOrderManager = null!;
    [Inject] private readonly MergePraise _mergePraise = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>
    /// This kind of removal also fires the signal for the info area; the plain one below just tells
    /// the orders.
    /// </summary>
    public void OnMergeItemRemovedForRequest(Transform cellTransform, int definitionId, Sprite? sprite)
    {
        _mergeOrderManager.TellRequiredItems();
        _signalBus.Fire(new MergeInfoAreaClearSignal());
    }

    public void OnMergeItemRemoved(Transform cellTransform, int definitionId, Sprite? sprite) => _mergeOrderManager.TellRequiredItems();
    public void OnMergeItemCreated(int definitionId) => _mergeOrderManager.TellRequiredItems();
    public void OnMergeItemMoved() => _mergeOrderManager.TellRequiredItems();
    public void OnMergeItemMerged() => _mergeOrderManager.TellRequiredItems();

    public void OnConsumableMergeItemConsumed(Transform cellTransform, int definitionId, Sprite? sprite)
    {
        _mergeOrderManager.TellRequiredItems();
        // The orders were told above, so an item without consumable info still reaches them and
        // merely pays nothing.
        if (!_mergeInfoManager.MergeConsumableInfoDictionary.TryGetValue(definitionId, out var info)) return;
        _exchangeManagerWrapper.HandleConditionalExchange(info.Reward, LogConstants.MERGE_ITEM_CONSUMED, forceProcess: true);
        // Both tweens start from the cell of the consumed item and carry the same reward that was
        // just exchanged; this one is silent.
        _tweenManager.CreateSpendTweenFromWorldPosition<FloatingExchangeTween>(cellTransform.Position, new(info.Reward), playSound: false);
        _tweenManager.CreateRewardTweenFromWorldPosition<UIRewardTween>(cellTransform.Position, new(info.Reward));
    }

    /// <summary>Something that comes half made is worth a word.</summary>
    public void OnMergeLandedOnPosition(Transform cellTransform, int definitionId) =>
        _mergePraise.Show(cellTransform.Position, TileDefinitionManager.Instance.GetLevelForTileDefinition(definitionId));
}
