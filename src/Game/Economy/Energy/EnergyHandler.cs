/*
 * Describes the player's energy to EnergyManager, which does the growing. The manager starts a
 * timer with the identifier and period given here; when it ends, TimeFinished passes the number of
 * elapsed periods back, and the manager adds that much up to MaxAmount. No amount is kept here:
 * energy and maximum come from the inventory, and a changed period from the saved capacity record.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange.Handlers;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Economy.Energy;

/// <summary>The energy with which the player clears the islands.</summary>
public sealed class EnergyHandler : IEnergyHandler
{
    private const string TimerKeyName = "EnergyAddTimer";

    private static readonly TimerIdentifier Identifier = new("Energy", TimerKeyName);

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly ScoreExchangeHandler _scoreExchangeHandler = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;

    public Action? OnEnergyUpdate { get; set; }

    public int ScoreType => Framework.Data.ScoreType.Energy;
    /// <summary>
    /// With 0 the manager leaves this out of its table of unlimited types, so energy is never set
    /// to its maximum that way.
    /// </summary>
    public int UnlimitedType => 0;
    public int TimerIncreaseLogConst => LogConstants.ENERGY_TIMER_INCREASE;
    public int UnlimitedFinishLogConstant => 0;
    public int MaxAmount => _inventoryManager.GetValue(ExchangeType.Score, Framework.Data.ScoreType.MaxEnergy);

    /// <summary>
    /// A missing record and a period of 0 both mean the configured one.
    /// </summary>
    public int EnergyAddPeriod => Record is { AddPeriod: not 0 } record ? record.AddPeriod : UsualAddPeriod;

    /// <summary>As configured.</summary>
    public int UsualAddPeriod => EnergyKeys.AddPeriod(_configurationManager, _remoteConfig);

    /// <summary>
    /// EnergyManager throws at its start if this is false, so whatever is asked here must be ready
    /// by then through the manager's dependencies.
    /// </summary>
    public bool IsReady() => _configurationManager.IsReady() && _inventoryManager.IsReady() && _scoreExchangeHandler.IsReady();

    public TimerIdentifier GetTimerIdentifier() => Identifier;

    /// <summary>
    /// Strictly below: with a maximum of 50, 49 keeps the timer and 50 removes it.
    /// </summary>
    public bool CheckTimerConstraint() => _energyManager.GetEnergy(ScoreType) < MaxAmount;

    public void TimeFinished(TimerIdentifier identifier, int callTimes)
    {
        // The manager reports each finished timer to all handlers, so others must be ignored.
        if (identifier.KeyName == TimerKeyName) _energyManager.SetTimerFromKnownStartTime(ScoreType, callTimes);
    }

    /// <summary>What is under way goes on with the new period.</summary>
    /// <param name="seconds">0: as configured.</param>
    public void SetAddPeriod(int seconds)
    {
        // Changes the existing record, because it also holds the stage and what was paid towards
        // the next one.
        var record = Record ?? new();
        record.AddPeriod = seconds;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_ENERGYCAPACITY, record);
        // Only after saving, since CheckTimer reads the period back from the record.
        _energyManager.CheckTimer(ScoreType);
    }

    private WispEnergyCapacityData? Record =>
        _dataManager.GetData<WispEnergyCapacityData>(WispDataConstants.WISPDATA_KEYWORD_ENERGYCAPACITY);
}
