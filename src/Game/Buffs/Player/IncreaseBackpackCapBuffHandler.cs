/*
 * Has the inventory capacity controller check its capacity whenever the buff comes or goes. The
 * handler changes no number itself and passes on neither the parameters nor the value. Its other
 * methods only make the texts.
 */
using System.Globalization;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Storage;

namespace BrindleCove.Game.Buffs.Player;

/// <summary>The storage holds more.</summary>
public sealed class IncreaseBackpackCapBuffHandler() : BuffHandler(BuffType.InventoryCapacity, "InventoryLimitIncrease_Thumbnail")
{
    [Inject] private readonly IInventoryCapacityController _inventoryCapacityController = null!;

    public override void OnBuffAdded(KeyValueParameters parameters, float value) => _inventoryCapacityController.CheckCapacity();
    public override void OnBuffRemoved(KeyValueParameters parameters, float value) => _inventoryCapacityController.CheckCapacity();

    public override string GetTitleTranslation(BuffInfo info) => Text("title.increase.backpack.capacity");
    public override string GetInfoTranslation(BuffInfo info) => Text("increase.backpack.capacity", "value", GetValue(info.Value));

    public override string GetBubbleInfoTranslation(BuffInfo info)
    {
        var capacity = _inventoryCapacityController.Capacity;
        // The value is a share that is added to the current capacity, and the result is rounded
        // down: 0.25 on a capacity of 50 makes 62.5, shown as 62.
        return Text(
            "bubble.increase.backpack.capacity", "prevCapacity", capacity.ToString(CultureInfo.InvariantCulture),
            "nextCapacity", MathF.Floor((info.Value + 1) * capacity).ToString(CultureInfo.InvariantCulture));
    }

    public override string GetValue(float value) => Percent(value);
}
