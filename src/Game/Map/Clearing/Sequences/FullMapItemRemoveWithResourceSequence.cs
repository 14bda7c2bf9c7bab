/*
 * Clears an item that is paid for with goods. Once the goods are taken, rewards, quest report and
 * the map's data are settled at once, and only then does the character begin to work. Halfway
 * through, the rewards and the sound are played; at the end the item goes out of sight and the
 * character is free.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>The item wants something out of the storage instead of energy.</summary>
public class FullMapItemRemoveWithResourceSequence : BaseMapItemRemoveSequence
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly PricePayment _price = null!;
    [Inject] private readonly ItemWork _work = null!;
    [Inject] private readonly NoActionMadeSequence _noAction = null!;

    public override void StartSequence(MapItem mapItem, CharacterController? character, Action onComplete)
    {
        var definition = mapItem.Definition;
        var info = _mapItemInfoManager.GetInfo(definition)!; // it asks for something
        // Nothing has been given or removed yet, so a refusal only has to let item and character
        // go.
        if (!_price.TryPayGoods(mapItem, info))
        {
            _noAction.StartSequence(mapItem, character, onComplete);
            return;
        }

        // Booked before RemoveMapData, whose MapItemGoneSignal counts on the rewards being noted.
        var earned = Rewards.Pay(mapItem, info, Rewards.GetOwed(definition, info), GetMapItemRewardLogConstant());
        Reports.NotifyQuests(definition);
        Removal.RemoveMapData(mapItem);

        _work.Begin(
            mapItem, character!, // whoever asks for goods has sent somebody
            onHalfway: () =>
            {
                // An item with a clear animation of its own shows it at the halfway point already;
                // others show their effect only when the work is done.
                if (mapItem.ClearAnimationTemplate != null) Removal.ShowEffect(mapItem);
                Rewards.CreateRewardTweensOnMapItem(mapItem, earned);
                _work.PlayRemoveSound(definition);
            },
            onComplete: () => Removal.RemoveMapItemAfterWorkAnimation(mapItem, earned, character, onComplete));
    }
}
