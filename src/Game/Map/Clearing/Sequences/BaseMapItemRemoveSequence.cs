using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>
/// One way of clearing an item. A fresh one is made for each item. What it costs and gives, and the item's place on the map,
/// are settled inside <see cref="StartSequence"/>; all that comes later is only shown.
/// </summary>
public abstract class BaseMapItemRemoveSequence
{
    [Inject] protected readonly ItemRemoval Removal = null!;
    [Inject] protected readonly ClearingRewards Rewards = null!;
    [Inject] protected readonly ClearingReports Reports = null!;

    /// <param name="mapItem">What is cleared.</param>
    /// <param name="character">Who does it, where somebody is needed.</param>
    /// <param name="onComplete">They are free again. May be called at once.</param>
    public abstract void StartSequence(MapItem mapItem, CharacterController? character, Action onComplete);

    /// <summary>Under which number the log knows the rewards.</summary>
    public virtual int GetMapItemRewardLogConstant() => LogConstants.EARNED_RESOURCES_FROM_MAPITEM;
}
