namespace BrindleCove.Game.Company.Clans.Board;

/// <summary>Hears of what the clan counts, from <see cref="ClanCounterManager.AddDelegate"/> on.</summary>
public interface IClanCounterSubscriber
{
    /// <param name="counters">All of them: they were read anew.</param>
    void OnCountersUpdated(IReadOnlyList<ActiveClanCounter> counters);

    /// <summary>One of its tasks is done.</summary>
    void OnComplete(ActiveClanCounter counter) { }
}
