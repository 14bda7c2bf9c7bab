/*
 * Switches buffs on and off, either from a fixed table with a button for each row or from a form
 * for a timed buff. A table button asks BuffManager whether that name, those parameters and that
 * value are added, and then removes or adds them. The form checks its two numbers and goes through
 * the exchange instead. ApplyCheat is empty because the buttons do all the work.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buffs.Events;
using BrindleCove.Game.Buffs.Player;
using BrindleCove.Game.Buffs.Workshops;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Live.Winds;
using static System.FormattableString;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>
/// Helpers: one by its number for some seconds, others until the same button takes them away, or until the next start; those that are saved
/// stay until the game pauses or ends after it.
/// </summary>
public sealed class CheatBuff : BaseCheat
{
    private const string SubType = "Exchange SubType";
    private const string Duration = "Buff Duration";
    private const string Type = BuffParameterKeys.MAP_ITEM_TYPE;
    private const string ItemSubType = BuffParameterKeys.MAP_ITEM_SUB_TYPE;

    /// <summary>
    /// What Value means depends on the handler: a share such as 0.5f, an amount of energy such as
    /// 5, or seconds such as 15. Rows with an ItemSubType name one building, those with only a Type
    /// a whole kind. The period is written as 1 / 60f because 1 / 60 in whole numbers would be 0.
    /// </summary>
    private static readonly (string Label, Type Handler, (string, object)[] Parameters, float Value)[] Buffs =
    [
        // The type is only noted: this one makes all else cheaper, too.
        ("Tree Type Energy Requirement Buff 0.5", typeof(DecreaseEnergyRequirementBuffHandler), [(Type, "Tree")], 0.5f),
        ("Decrease Energy Requirement Buff 0.5", typeof(EnergyRequirementBuffHandler), [(Type, "None")], 0.5f),
        ("SpeedUp WaterMill 0.2", typeof(SpeedUpProductionBuffHandler),
            [(Type, "ProductionBuilding"), (ItemSubType, BuildingTypeConstants.WATERMILL)], 0.2f),
        ("SpeedUp Goat 0.5", typeof(SpeedUpProductionBuffHandler),
            [(Type, "AnimalBuilding"), (ItemSubType, BuildingTypeConstants.COWSHED)], 0.5f),
        ("SpeedUp Production 0.1", typeof(SpeedUpProductionsBuffHandler), [(Type, "ProductionBuilding")], 0.1f),
        ("SpeedUp Farm 0.5", typeof(SpeedUpProductionsBuffHandler), [(Type, "FarmBuilding")], 0.5f),
        ("SpeedUp EnergyTime 60sn", typeof(SetEnergyIncreasePeriodBuffHandler), [], 1 / 60f), // a minute becomes a second
        ("Extra production slot -> Watermill", typeof(ExtraProductionSlotBuffHandler),
            [(Type, "ProductionBuilding"), (ItemSubType, BuildingTypeConstants.WATERMILL)], 1),
        ("Increase max energy + 5 ", typeof(IncreaseEnergyCapBuffHandler), [], 5),
        ("Give Daily Gift Reward Pack with timeout 15sn ", typeof(GiveRewardPackWithTimeoutBuffHandler),
            [(BuffParameterKeys.REWARD_PACK_NAME, "DailyGift-1")], 15),
        ("Cargo Travel time reduction by 0.5", typeof(TravelTimeReductionBuffHandler), [(Type, "CargoPortBuilding")], 0.5f),
        ("Increase inventory cap by 0.25", typeof(IncreaseBackpackCapBuffHandler), [], 0.25f),
    ];

    [Inject] private readonly BuffManager _buffManager = null!;
    [Inject] private readonly IBuffExchangeManager _buffExchangeManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    public override string Icon => "tailwind";

    public override void Prepare()
    {
        this.SetIntArgument(SubType, 0);
        this.SetIntArgument(Duration, 0);
        this.SetButtonArgument("Apply Exchange Buff", ApplyExchangeBuff);
        // Name and parameters are built anew at each press, but from the same row, so that the
        // press that removes a buff describes it just as the press that added it did.
        foreach (var (label, handler, parameters, value) in Buffs)
            this.SetButtonArgument(label, () => Toggle(BuffName.Of(handler), KeyValueParameters.Of(parameters), value));
    }

    public override void ApplyCheat() { }

    private void ApplyExchangeBuff()
    {
        var (subType, seconds) = (this.GetNumber(SubType), this.GetNumber(Duration));
        if (_buffExchangeManager.GetBuffInfo(subType) == null) throw new ArgumentException(Invariant($"There is no buff {subType}"));
        // The field starts at 0, so a duration that nobody has filled in is refused here, before
        // the exchange.
        if (seconds < 1) throw new ArgumentException($"\"{Duration}\" needs at least a second");
        // The amount of this exchange is the time: 7 and 60 in the fields ask for buff 7 for 60
        // seconds.
        _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(ExchangeType.Buff, subType, seconds), 0);
    }

    private void Toggle(string name, KeyValueParameters parameters, float value)
    {
        if (_buffManager.IsBuffAdded(name, parameters, value)) _buffManager.RemoveBuff(name, parameters, value);
        else _buffManager.AddBuff(name, parameters, value);
    }
}
