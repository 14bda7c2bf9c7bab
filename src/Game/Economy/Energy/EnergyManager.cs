using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.UnlimitedTypes;
using static BrindleCove.Framework.Ui.Texts.Durations.CountdownRuleSystem;

namespace BrindleCove.Game.Economy.Energy;

/// <summary>
/// Lets energy grow back, one unit per period, also while the game is closed. Only growing stops at the maximum; rewards
/// may go beyond it.
/// </summary>
public sealed class EnergyManager : Manager, ITimerSubscriber
{
    private const int SecondsInMinute = 60;

    private static readonly CountdownRuleSet CountdownLooks = new(
    [
        new(TimeSpan.FromDays(10), TimeFormat.Default, 1, TimeSpanKey.Day),
        new(TimeSpan.FromDays(1), TimeFormat.SingleChar, 2, TimeSpanKey.Day),
        new(TimeSpan.FromHours(10), TimeFormat.Default, 1, TimeSpanKey.Hour),
        new(TimeSpan.FromHours(1), TimeFormat.SingleChar, 2, TimeSpanKey.Hour),
        new(TimeSpan.Zero, TimeFormat.Stopwatch, 2, TimeSpanKey.Hour),
    ], Period: 1);

    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManager _exchangeManager = null!;
    [Inject] private readonly UnlimitedTypeManager _unlimitedTypeManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExperienceManager _experienceManager = null!;
    [Inject] private readonly List<IEnergyHandler> energyHandlers = null!;

    private Dictionary<int, IEnergyHandler> energyHandlerDict = [];
    private Dictionary<int, IEnergyHandler> energyHandlerDictByUnlimitedType = [];

    protected override bool IsUseAssetLoader => false;

    /// <summary>What grew while the game was closed is given as this starts, and no score is given before experience counts.</summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
        [_timerManager, _inventoryManager, _configurationManager, _exchangeManager, _experienceManager];

    public int GetEnergy(int type) => _inventoryManager.GetValue(ExchangeType.Score, type);

    public bool HasEnergy(int type, int unlimitedType) => _unlimitedTypeManager.IsActive(unlimitedType) || GetEnergy(type) > 0;

    /// <summary>How much is missing to the maximum; negative above it.</summary>
    public int GetMaxGainAmount(int type) => GetEnergyHandler(type).MaxAmount - GetEnergy(type);

    /// <summary>Seconds to the next unit, 0 while nothing grows.</summary>
    public float GetNextUpdateRemainingTime(int type) => _timerManager.GetSecondsToFinish(GetEnergyHandler(type).GetTimerIdentifier());

    /// <summary>As it is told to players: at least one.</summary>
    public int GetGrowthInMinute(int type) => Math.Max(1, SecondsInMinute / Math.Max(1, GetEnergyHandler(type).EnergyAddPeriod));

    public IEnergyHandler GetEnergyHandler(int type) => energyHandlerDict[type];

    public void RegisterEnergyUpdate(int type, Action listener)
    {
        if (energyHandlerDict.TryGetValue(type, out var handler)) handler.OnEnergyUpdate += listener;
    }

    public void UnregisterEnergyUpdate(int type, Action listener)
    {
        if (energyHandlerDict.TryGetValue(type, out var handler)) handler.OnEnergyUpdate -= listener;
    }

    /// <summary>Lets a countdown be as exact as the time that is left needs it.</summary>
    public void SetEnergyTimerFormat(TimeSpanUI label, double remainingSeconds) =>
        label.SetLooks(CountdownLooks.CheckTimeRule(remainingSeconds));

    /// <summary>Below the maximum it grows, with the present period; at the maximum it stops.</summary>
    public void CheckTimer(int type)
    {
        var handler = GetEnergyHandler(type);
        if (handler.CheckTimerConstraint())
            _timerManager.StartTimer(this, handler.GetTimerIdentifier(), handler.EnergyAddPeriod, isRepeating: true);
        else _timerManager.DeleteTimer(handler.GetTimerIdentifier());
    }

    /// <summary>Adds a unit for each period that has passed, up to the maximum.</summary>
    public void SetTimerFromKnownStartTime(int type, int callTimes)
    {
        var amount = Math.Min(GetMaxGainAmount(type), callTimes);
        if (amount <= 0)
        {
            CheckTimer(type);
            return;
        }
        var reason = GetEnergyHandler(type).TimerIncreaseLogConst;
        LogManager.LogAction(reason);
        _exchangeManager.ProcessAtomic(new ExchangeData(ExchangeType.Score, type, amount), reason, 0);
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        foreach (var handler in energyHandlers) handler.TimeFinished(identifier, callTimes);
    }

    public override void Dispose()
    {
        base.Dispose();
        foreach (var handler in energyHandlerDict.Values) _timerManager.UnbindTimer(handler.GetTimerIdentifier());
    }

    protected override IEnumerator InitializeManager()
    {
        if (energyHandlers.Find(handler => !handler.IsReady()) is { } unready)
            throw new InvalidOperationException($"{unready} needs a service that {nameof(EnergyManager)} doesn't wait for");
        energyHandlerDict = energyHandlers.ToDictionary(handler => handler.ScoreType);
        energyHandlerDictByUnlimitedType =
            energyHandlers.Where(handler => handler.UnlimitedType != 0).ToDictionary(handler => handler.UnlimitedType);
        Listen<InventoryUpdatedSignal>(InventoryUpdated);
        Listen<UnlimitedTypeActivatedSignal>(OnUnlimitedTypeActivated);
        Listen<UnlimitedTypeFinishedSignal>(OnUnlimitedTypeFinished);

        // What grew while the game was closed arrives here, before anybody reads the energy.
        foreach (var type in energyHandlerDict.Keys) CheckTimer(type);
        SetManagerReady();
        foreach (var handler in energyHandlers) handler.OnEnergyUpdate?.Invoke();
        yield break;
    }

    private void InventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type != ExchangeType.Score) return;
        if (signal.SubType == ScoreType.MaxEnergy) CheckTimer(ScoreType.Energy); // what was full may have room again
        if (!energyHandlerDict.TryGetValue(signal.SubType, out var handler)) return;
        CheckTimer(signal.SubType);
        handler.OnEnergyUpdate?.Invoke();
    }

    private void OnUnlimitedTypeActivated(UnlimitedTypeActivatedSignal signal) => FillUp(signal.SubType);

    private void OnUnlimitedTypeFinished(UnlimitedTypeFinishedSignal signal) => FillUp(signal.SubType);

    private void FillUp(int unlimitedType)
    {
        if (!energyHandlerDictByUnlimitedType.TryGetValue(unlimitedType, out var handler)) return;
        var missing = new ExchangeData(ExchangeType.Score, handler.ScoreType, GetMaxGainAmount(handler.ScoreType));
        _exchangeManager.ProcessAtomic(missing, handler.UnlimitedFinishLogConstant, 0);
        handler.OnEnergyUpdate?.Invoke();
    }
}
