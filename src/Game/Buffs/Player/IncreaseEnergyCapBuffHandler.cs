/*
 * Raises the player's maximum energy by the whole part of the value when the buff is added, and
 * lowers it by as much when it is removed. Both go through Change, which books the difference on
 * the MaxEnergy score. The effect therefore sits in the score itself, and each add needs one
 * remove with the same value to undo it.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Buffs.Player;

/// <summary>The player can have more energy.</summary>
public sealed class IncreaseEnergyCapBuffHandler : BuffHandler
{
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    public IncreaseEnergyCapBuffHandler() : base(BuffType.TimeSetter, "EnergyCapIncrease_Thumbnail") => IsCloudSaveEnabled = true;

    protected override IEnumerable<IService> Needs => [.. base.Needs, _exchangeManagerWrapper, _inventoryManager];

    public override void OnBuffAdded(KeyValueParameters parameters, float value) => Change((int)value);
    /// <summary>
    /// The cast comes before the minus, so 5.9 adds 5 and later takes away 5.
    /// </summary>
    public override void OnBuffRemoved(KeyValueParameters parameters, float value) => Change(-(int)value);

    public override string GetTitleTranslation(BuffInfo info) => Text("title.buff.increase.energycap");
    public override string GetInfoTranslation(BuffInfo info) => Text("buff.increase.energycap", "value", GetValue(info.Value));

    public override string GetBubbleInfoTranslation(BuffInfo info)
    {
        var maximum = _inventoryManager.GetValue(ExchangeType.Score, ScoreType.MaxEnergy);
        // Cut as in OnBuffAdded: a maximum of 100 and a value of 5.9 show 100 and 105.
        return Text(
            "bubble.buff.increase.energycap", "prevCapacity", maximum.ToString(CultureInfo.InvariantCulture),
            "nextCapacity", (maximum + (int)info.Value).ToString(CultureInfo.InvariantCulture));
    }

    private void Change(int value) => _exchangeManagerWrapper.ProcessAtomic(
        new ExchangeData(ExchangeType.Score, ScoreType.MaxEnergy, value), LogConstants.INCREASE_ENERGY_CAPACITY_BUFF, value);
}
