using System.Collections;
using BrindleCove.Framework.Data.SoftReset;
using BrindleCove.Game.Common.Timers;

namespace BrindleCove.Game.Company.Clans;

/// <summary>
/// Remembers for what the clan has paid the player. After a crash the backend says once more that they are to be paid; whether they were,
/// stands in the same save as what they got.
/// </summary>
public sealed class ClanPayments : Service, ITimerSubscriber
{
    private const string GroupName = SoftDataReset.ClanPayments;

    [Inject] private readonly TimerManager _timerManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_timerManager];

    public bool IsPaid(string id) => _timerManager.IsTimerExist(IdentifierOf(id));

    /// <summary>Call it in the same step in which they are paid.</summary>
    /// <param name="seconds">How long somebody may still ask.</param>
    public void NotePaid(string id, long seconds) => _timerManager.StartTimer(this, IdentifierOf(id), seconds, isRepeating: false);

    /// <summary>Nobody can ask any more, and with its timer the note is gone.</summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) { }

    protected override IEnumerator InitializeManager()
    {
        _timerManager.BindAllUnboundedTimers(this, GroupName);
        SetManagerReady();
        yield break;
    }

    private static TimerIdentifier IdentifierOf(string id) => new(GroupName, id);
}
