/*
 * Clears an item within a single call, with no work animation between payment and removal. Goods
 * are taken first, then rewards, quests and the map's data are settled, and last come the effects
 * and the removal from view.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>Nobody has to come: a chest springs open at the tap.</summary>
public sealed class InstantFullMapItemRemoveSequence : BaseMapItemRemoveSequence
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly PricePayment _price = null!;
    [Inject] private readonly ClearingLocks _locks = null!;
    [Inject] private readonly ItemWork _work = null!;

    public override void StartSequence(MapItem mapItem, CharacterController? character, Action onComplete)
    {
        var info = _mapItemInfoManager.GetInfo(mapItem.Definition)!; // it was tapped
        if (!_price.TryPayGoods(mapItem, info))
        {
            // The item isn't held yet, so there is nothing to release; the caller only learns that
            // it is over.
            onComplete();
            return;
        }

        // Held only after payment; RefreshMapData releases it below.
        _locks.HoldItem(mapItem);
        var earned = Rewards.Pay(mapItem, info, Rewards.GetOwed(mapItem.Definition, info), GetMapItemRewardLogConstant());
        Reports.NotifyQuests(mapItem.Definition);
        Removal.RemoveMapData(mapItem);

        Removal.ShowEffect(mapItem);
        _work.PlayRemoveSound(mapItem.Definition);
        Rewards.CreateRewardTweensOnMapItem(mapItem, earned);
        // Calls onComplete before RemoveMapItem announces the end, so the caller's callback runs
        // ahead of the ended signal.
        Removal.RefreshMapData(mapItem, character, onComplete);
        Removal.RemoveMapItem(mapItem, character);
    }
}
