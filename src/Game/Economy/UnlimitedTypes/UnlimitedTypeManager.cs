using System.Collections;
using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Economy.UnlimitedTypes;

/// <summary>
/// Keeps a kind of resource free for some time, which runs on while the game is closed. Nothing is given away like that yet, so no price
/// heeds it.
/// </summary>
public sealed class UnlimitedTypeManager : Manager, ITimerSubscriber
{
    private const string TimerGroupName = "UnlimitedTypeManager";
    private const string TimerKeyPrefix = "Unlimited-";

    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_timerManager];

    public bool IsActive(int subType) => _timerManager.IsTimerExist(IdentifierOf(subType));

    /// <summary>From now, whatever was left. Less than a second ends it and answers false.</summary>
    public bool SetUnlimitedTime(int subType, int duration)
    {
        if (duration < 1)
        {
            End(subType);
            return false;
        }
        _timerManager.DeleteTimer(IdentifierOf(subType));
        _timerManager.StartTimer(this, IdentifierOf(subType), duration, isRepeating: false);
        _signalBus.Fire(new UnlimitedTypeActivatedSignal(subType));
        return true;
    }

    public bool End(int subType)
    {
        _timerManager.DeleteTimer(IdentifierOf(subType));
        _signalBus.Fire(new UnlimitedTypeFinishedSignal(subType));
        return true;
    }

    /// <summary>Whole seconds.</summary>
    public int GetRemainingTime(int subType) => (int)_timerManager.GetSecondsToFinish(IdentifierOf(subType));

    public void TimerFinished(TimerIdentifier identifier, int callTimes)
    {
        if (identifier.GroupName == TimerGroupName && identifier.KeyName.StartsWith(TimerKeyPrefix, StringComparison.Ordinal)
            && Enum.TryParse<UnlimitedType>(identifier.KeyName[TimerKeyPrefix.Length..], out var type))
            End((int)type);
    }

    protected override IEnumerator InitializeManager()
    {
        _timerManager.BindAllUnboundedTimers(this, TimerGroupName);
        SetManagerReady();
        yield break;
    }

    // A number without a name is written as digits, and read back as such.
    private static TimerIdentifier IdentifierOf(int subType) => new(TimerGroupName, TimerKeyPrefix + (UnlimitedType)subType);
}
