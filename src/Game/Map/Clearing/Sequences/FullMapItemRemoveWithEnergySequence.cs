/*
 * Clears an item for its full remaining energy price. Price and rewards are worked out first, then
 * the energy is paid, the rewards are booked, quests are told and the item leaves the map's data,
 * all before the work animation begins. The animation's callbacks only show the rewards and take
 * the item out of sight. If the payment fails, the no-action sequence frees item and character
 * instead.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>The player pays all the energy that is still owed, and the item goes.</summary>
public sealed class FullMapItemRemoveWithEnergySequence : BaseMapItemRemoveSequence
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly PricePayment _price = null!;
    [Inject] private readonly NoActionMadeSequence _noAction = null!;
    [Inject] private readonly ClearingPrices _prices = null!;
    [Inject] private readonly ItemWork _work = null!;

    public override void StartSequence(MapItem mapItem, CharacterController? character, Action onComplete)
    {
        var definition = mapItem.Definition;
        var info = _mapItemInfoManager.GetInfo(definition)!; // it has a price
        // Read once, so that the payment and the leaderboard tokens rest on the same number.
        var energy = _prices.GetRequiredEnergy(definition);
        var rewards = Rewards.GetOwedOfUse(definition, info);
        rewards.AddRange(Rewards.GetLeaderboardTokens(definition.ItemType, energy));

        if (!_price.TryPayEnergy(mapItem, info, energy, LogConstants.ENERGY_SPENT_ON_MAPITEM))
        {
            // Calls onComplete itself before it returns, so it must not be called again here.
            _noAction.StartSequence(mapItem, character, onComplete);
            return;
        }

        // What was earned is kept for later: halfway it feeds the reward icons, and at the end it
        // can be settled at once if the player has left the island.
        var earned = Rewards.Pay(mapItem, info, rewards, GetMapItemRewardLogConstant());
        Reports.NotifyQuests(definition);
        // An item that can't be destroyed stays in the data, and gets its normal view back at the
        // end.
        if (definition.IsDestroyable) Removal.RemoveMapData(mapItem);

        _work.Begin(
            mapItem, character!, // whoever pays energy has sent somebody
            onHalfway: () =>
            {
                Rewards.CreateRewardTweensOnMapItem(mapItem, earned);
                _work.PlayRemoveSound(definition);
            },
            onComplete: () => Removal.RemoveMapItemAfterWorkAnimation(mapItem, earned, character, onComplete));
    }
}
