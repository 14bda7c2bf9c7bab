/*
 * Turns an exchange into the activation flag of the season pass record, whatever the sub-type. The
 * base class logs by GetValue but undoes by GetHolding, and here the two differ on purpose.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

/// <summary>
/// Opens the gold track of the running season pass. The pass counts as "not held" before, so that each purchase is logged.
/// </summary>
public sealed class GoldPassExchangeHandler : BaseExchangeHandler
{
    [Inject] private readonly DataManager _dataManager = null!;

    public override int Type => ExchangeType.GoldPass;

    public override bool IsReady() => _dataManager.IsReady();

    public override bool IsValid(ExchangeData exchange, int reasonId, int reasonItemId) => true;

    /// <summary>
    /// With 0 as the value before, a purchase that returns 1 is logged as +1 even if the flag was
    /// already 1.
    /// </summary>
    public override int GetValue(int subType) => 0;

    /// <summary>
    /// The real flag, so that a rollback puts back 1 if the pass was active before.
    /// </summary>
    public override int GetHolding(int subType) => Record.IsGoldPassActivated;

    public override int SetValue(ExchangeData exchange, int reasonId, int reasonItemId)
    {
        // The amount only decides on or off: 5 stores 1.
        var activated = exchange.Value > 0 ? 1 : 0;
        Restore(exchange.SubType, activated);
        return activated;
    }

    public override void Restore(int subType, int holding)
    {
        var record = Record;
        record.IsGoldPassActivated = holding;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_GOLDPASSEVENT, record);
    }

    public override int GetDiffType(int subType) => DiffConstants.GoldPass;

    private WispGoldPassEventData Record =>
        _dataManager.GetData<WispGoldPassEventData>(WispDataConstants.WISPDATA_KEYWORD_GOLDPASSEVENT)!;
}
