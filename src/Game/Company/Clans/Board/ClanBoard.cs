using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Clans.Board;

/// <summary>What the clan does together this week.</summary>
/// <param name="Deed">What there is to do.</param>
/// <param name="Mine">The player's part in it.</param>
/// <param name="Rewards">For everybody who has a part, once it is done.</param>
/// <param name="EndDate">Seconds of the server.</param>
public sealed record ClanBoardTask(
    string Name, string Deed, string ThumbnailName, int Current, int Goal, int Mine, IReadOnlyList<ExchangeData> Rewards, long EndDate,
    ActiveClanCounter Counter)
{
    public bool IsDone => Current >= Goal;
}

/// <summary>The board in the clan's house. A new task hangs there every week.</summary>
public sealed class ClanBoard : ClanService
{
    private const float SecondsBetweenLooks = 60;

    [Inject] private readonly ClanCounterManager _clanCounterManager = null!;
    [Inject] private readonly UserManager _userManager = null!;

    /// <summary>None without a clan, and until somebody has looked.</summary>
    public ClanBoardTask? Task =>
        FindCounter() is { FirstTask: { } task } counter ? Describe(counter, task.current ?? 0, task.goal ?? 0) : null;

    public override IReadOnlyList<IService?> GetDependencies() => [_clanCounterManager, _clanManager];

    /// <summary>Looks how far the others are.</summary>
    public void Refresh() => _clanCounterManager.UpdateAllCounters();

    protected override IEnumerator InitializeManager()
    {
        StartRoutine(LookForNewTasks());
        SetManagerReady();
        yield break;
    }

    private IEnumerator LookForNewTasks()
    {
        var pause = new GrowingPause();
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenLooks);
            if (FindCounter() != null || !_clanManager.HasClan || !_clanManager.IsOnline())
            {
                pause.Reset();
                continue;
            }
            Refresh();
            yield return Wait.RealSeconds(pause.Next());
        }
    }

    /// <summary>
    /// Each member has one of their own: it says how far all are, and what they have done themselves. In the second in which the week
    /// turns, the old one still counts, but the next one hangs there.
    /// </summary>
    private ActiveClanCounter? FindCounter()
    {
        var now = Timestamp.GetServerTimeInSeconds();
        return _clanCounterManager.ActiveClanCounters
            .Where(counter => counter.Type == ClanCounterType.Personal && counter.IsRunning(now)).MaxBy(counter => counter.StartDate);
    }

    private ClanBoardTask Describe(ActiveClanCounter counter, int current, int goal)
    {
        var sheet = counter.GetData(new BoardSheet());
        var me = _userManager.GetWispAppUID();
        var mine = counter.GetActors().Where(actor => actor.UserId == me).Sum(actor => actor.Deeds.value ?? 0);
        return new(sheet.Name, sheet.Deed, sheet.ThumbnailName, current, goal, mine, sheet.Rewards, counter.EndDate, counter);
    }

    /// <summary>What stands on the sheet, as the backend writes it.</summary>
    private sealed class BoardSheet
    {
        public string Name { get; set; } = "";
        public string Deed { get; set; } = "";
        public string ThumbnailName { get; set; } = "";
        public List<ExchangeData> Rewards { get; set; } = [];
    }
}
