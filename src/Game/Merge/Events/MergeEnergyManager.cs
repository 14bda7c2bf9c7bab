using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Merge.Events;

/// <summary>The table's own energy. It comes back by itself, also while the game is closed.</summary>
public sealed class MergeEnergyManager : Manager, ITimerSubscriber
{
    internal const string MaximumKey = "Merge_Energy_Cap";
    internal const string PeriodKey = "Merge_Energy_Duration";

    private static readonly TimerIdentifier Timer = new("MergeEnergyManager", "EnergyGain");

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;

    private int _maxEnergy;
    private int _periodSeconds;
    private Action? _timerFinished;

    protected override bool IsUseAssetLoader => false;

    public int Energy => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.MergeEnergy);

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_configurationManager, _exchangeManagerWrapper, _inventoryManager, _timerManager];

    public int GetMaxEnergy() => _maxEnergy;
    public bool IsAtMaxEnergy() => _maxEnergy > 0 && Energy >= _maxEnergy;

    public TimerIdentifier GetTimerIdentifier() => Timer;

    /// <summary>Called whenever some could come back, also when none was missing.</summary>
    public void AddToTimerFinishAction(Action listener) => _timerFinished += listener;
    public void RemoveFromTimerFinishAction(Action listener) => _timerFinished -= listener;

    /// <summary>A timer that runs already goes on, and brings what has come back since the last time.</summary>
    public void TryStartMergeEnergyTimer()
    {
        if (_periodSeconds > 0) _timerManager.StartTimer(this, Timer, _periodSeconds, true);
        else LogManager.sendLogErrorEvent("Merge energy never comes back: its period isn't above 0", LogPriority.HIGH);
    }

    public void StopMergeEnergyTimer() => _timerManager.DeleteTimer(Timer);

    /// <summary>At the start of a week. What was bought beyond the limit stays.</summary>
    public void SetToMaxEnergy() => _inventoryManager.SetValue(ExchangeType.Score, ScoreType.MergeEnergy, Math.Max(_maxEnergy, Energy));

    /// <summary>Never above the limit; but what was bought beyond it stays.</summary>
    public void IncreaseEnergy(int amount)
    {
        var missing = Math.Min(amount, _maxEnergy - Energy);
        if (missing > 0)
            _exchangeManagerWrapper.ProcessAtomic(new ExchangeData(ExchangeType.Score, ScoreType.MergeEnergy, missing),
                LogConstants.MERGE_ENERGY_GAINED_TIMER);
    }

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        IncreaseEnergy(callTimes);
        _timerFinished?.Invoke();
    }

    protected override IEnumerator InitializeManager()
    {
        _maxEnergy = _configurationManager.GetIntConfiguration(MaximumKey, 0);
        _periodSeconds = _configurationManager.GetIntConfiguration(PeriodKey, 0);
        SetManagerReady();
        yield break;
    }
}
