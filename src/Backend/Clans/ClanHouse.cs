/*
 * Builds the stores and services of the clans over one database and offers them as a table of
 * routes and a few upkeep calls. A request goes from its route through ClanDesk's Open or
 * ForMembers to a method of one of the call classes. The upkeep calls work on the same stores:
 * Live brings the neighbours' doings up to the present, LookAgain follows when that was undone,
 * Forget takes out a player and Sweep passes on a time limit. They share _lastLook, by which Live
 * notices that the clock went back.
 */
using static BrindleCove.Backend.Api.Routes;

namespace BrindleCove.Backend.Clans;

/// <summary>All clans with all that belongs to them, and the roads that lead there.</summary>
internal sealed class ClanHouse
{
    /// <summary>
    /// Inside this class the bare name Clan means this path, not the record of the same name. The
    /// names in braces are those by which the handlers ask for the values, as HelpCalls does with
    /// "counter".
    /// </summary>
    private const string Clan = App + "/clans/{clan}";
    private const string Member = Clan + "/members/{user}";

    /// <summary>
    /// The fields hold what the upkeep methods need. The desk, the speech and the gatherings live
    /// on through the objects that were given them.
    /// </summary>
    private readonly BackendOptions _options;
    private readonly ClanStore _clans;
    private readonly MemberStore _members;
    private readonly RequestStore _requests;
    private readonly ClanChat _chat;
    private readonly LineMemory _memory;
    private readonly HelpStore _helps;
    private readonly Allowances _allowances;
    private readonly Errands _errands;
    private readonly LifeStore _lifeStore;
    private readonly DeedStore _deeds;
    private readonly Admission _admission;
    private readonly ClanLife _life;
    private readonly Listening _listening;
    private readonly ClanNews _news;
    /// <summary>
    /// The time of the last Live. The largest value stands for none yet: every real time is
    /// smaller, so the next Live turns back first.
    /// </summary>
    private long _lastLook = long.MaxValue;

    public ClanHouse(
        Database database, MessageIds ids, MessageStore messages, AccountStore accounts, Neighbourhood neighbours, FriendStore friends,
        Profiles profiles, BackendOptions options)
    {
        (_options, _news) = (options, new ClanNews(messages));
        // One reading gives both the clans and the Rhythm, so everything below goes by the same
        // numbers.
        var (file, appId) = (ContentFiles.Read<ClansFile>("clans.json"), options.AppId);
        // Two clans with the same Number stop the start here, since ClanStore makes a dictionary
        // of them.
        var clans = _clans = new ClanStore(database, neighbours, file);
        var (errands, life) = (new Errands(database), new LifeStore(database, file.Rhythm));
        _memory = new LineMemory(database);
        (_members, _requests, _chat) =
            (new MemberStore(database, neighbours), new RequestStore(database), new ClanChat(database, ids, appId));
        (_helps, _deeds, _allowances) = (new HelpStore(database), new DeedStore(database), new Allowances(database));
        (_errands, _lifeStore) = (errands, life);
        // From here on the order matters, as each object is given ones built above it. A field
        // that is read before its assignment would be handed on as null, where the compiler would
        // refuse a local.
        var gatherings = new Gatherings(_members, neighbours, profiles, options.Clock);
        var speech = new Speech(_chat, _memory, errands, neighbours, profiles, file.Rhythm);
        var helping = new Helping(_helps, errands, messages, speech, neighbours, file.Rhythm, appId);
        var task = new SharedTask(_deeds, _members, messages, appId);
        _admission = new Admission(clans, _members, _requests, _chat, _helps, _memory, life, errands, neighbours, profiles);
        var daily = new DailyLife(gatherings, speech, _admission, _helps, helping, _news, _chat, errands, life, neighbours, file.Rhythm);
        var comings = new Comings(clans, _members, _requests, _admission, gatherings, speech, _chat, messages, errands, neighbours,
            file.Rhythm, appId);
        _life = new ClanLife(
            _members, gatherings, daily, comings, helping, task, speech, errands, life, neighbours, file.Rhythm, database,
            options.LogFault);
        _listening = new Listening(_members, gatherings, speech, errands, life, neighbours, profiles, file.Rhythm);
        var desk = new ClanDesk(clans, _members, _chat, accounts, profiles, task, neighbours, file.Rhythm, options);
        Letters = new ClanLetters(_members, _helps, messages, options).Kinds;
        // The calls get the same Errands and Speech as ClanLife. So what a call only plans, such
        // as the thanks in HelpCalls.Aid, lies with the errands that ClanLife holds, and the call
        // needn't wait for it.
        Routes = MakeRoutes(
            desk, new ClanCalls(desk, clans, _members, _admission, comings, _life, friends, profiles),
            new MemberCalls(desk, _members, _requests, _admission, comings, _life, neighbours, profiles),
            new RequestCalls(desk, _members, _requests, _admission, errands, profiles, file.Rhythm),
            new ChatCalls(desk, _chat, _memory, _members, _news, _listening, _allowances, clans, appId),
            new HelpCalls(desk, _helps, helping, _members, gatherings, errands, speech, _allowances, file.Rhythm),
            new TaskCalls(desk, task, neighbours, profiles));
        // In one transaction, so that a failure halfway leaves none of the three steps behind.
        database.InTransaction(() =>
        {
            _admission.CloseGone(); // its neighbours may have a new clan
            _members.Settle(file);
            comings.SendAgain(Now);
        });
    }

    public IReadOnlyList<ApiRoute> Routes { get; }

    /// <summary>What members may write to each other.</summary>
    public IEnumerable<LetterKind> Letters { get; }

    /// <summary>
    /// In seconds, the unit of the times in the stores, and asked of the clock anew at each use.
    /// </summary>
    private long Now => _options.Clock.Seconds();

    /// <summary>Whether neighbours have anything to do before a player is answered.</summary>
    public bool IsLifeDue(long player) => _life.IsDue(Now, player);

    /// <summary>Tells what they have done until now.</summary>
    public void Live(long player)
    {
        // After a Live at 1000, one at 1000 or 1005 just goes on. One at 990 turns back and then
        // keeps 990, so that another at 995 doesn't turn back again.
        if (Now < _lastLook) TurnBack();
        _lastLook = Now;
        // Only after TurnBack, or it would work with times that still lie in the future.
        _life.TellUntil(Now, player);
        _lifeStore.ForgetQuiet(Now);
    }

    /// <summary>What <see cref="Live"/> did last was undone.</summary>
    public void LookAgain()
    {
        // If Live had turned back, that was undone too, so the next one must do it again. Once too
        // often changes nothing in clans and helps: their statements touch only rows with times
        // after now.
        _lastLook = long.MaxValue;
        _life.LookAgain();
    }

    public IReadOnlyList<ReportedLine> ReportedLines() => _memory.ReportedLines(_options.AppId, Now);

    /// <summary>A player is gone for good.</summary>
    public void Forget(long player)
    {
        // Admission holds the stores of members, requests, chat, helps and remembered lines, and
        // none of them is called from here. A new store with rows of players needs a call here or
        // there.
        _admission.Forget(player, Now);
        _deeds.ForgetPlayer(player);
        _news.Forget(player);
        _errands.ForgetPlayer(player);
    }

    /// <summary>
    /// A limit later than now would take requests for energy that still stand: HelpStore deletes
    /// those whose end is at or before it. One that ends at 5000 goes at 5000 and stays at 4999.
    /// </summary>
    public void Sweep(long until)
    {
        _members.Sweep(until);
        _requests.Sweep(until);
        _chat.Sweep(until);
        _memory.Sweep(until);
        _helps.Sweep(until);
    }

    /// <summary>At the start, too: the clock may have been set back since the last one.</summary>
    private void TurnBack()
    {
        _allowances.TurnBack(Now);
        _clans.TurnBack(Now);
        _members.TurnBack(Now);
        _errands.TurnBack(Now); // it reads when those had asked who are next
        _requests.TurnBack(Now);
        // Requests keep their length: one made at 1000 that ends at 1600 becomes, at 700, one made
        // at 700 that ends at 1300.
        _helps.TurnBack(Now);
        _chat.TurnBack(Now);
        _memory.TurnBack(Now);
        _listening.TurnBack();
        _lifeStore.TurnBack(Now, SharedTask.NewsAfter(SharedTask.TurnAt(Now)));
    }

    /// <summary>
    /// Open hands the clan to a handler, for calls that outsiders may make too, such as asking to
    /// join. ForMembers hands over the caller's Member, and a condition after the handler narrows
    /// that by rank or right. The path of multisearch also fits the template with {clan}, and
    /// stands before it.
    /// </summary>
    private static IReadOnlyList<ApiRoute> MakeRoutes(
        ClanDesk desk, ClanCalls clans, MemberCalls members, RequestCalls requests, ChatCalls chat, HelpCalls helps, TaskCalls task) =>
    [
        new("GET", Me + "/clan", Access.Owner, clans.ReadMine),
        new("POST", App + "/clans", Access.Player, clans.Create),
        new("GET", App + "/clans/multisearch", Access.Player, clans.Search),
        new("GET", Me + "/lists/friends/clans", Access.Owner, clans.ListOfFriends),
        new("GET", Clan, Access.Player, desk.Open((_, clan) => Outcome.Ok(desk.Describe(clan)))),
        new("PUT", Clan, Access.Player, desk.ForMembers(clans.Change, member => member.Rank == Rank.Owner)),
        new("POST", Clan + "/touch", Access.Player, desk.ForMembers(clans.Touch)),

        new("GET", Clan + "/members", Access.Player, desk.Open(members.List)),
        new("POST", Clan + "/members", Access.Player, desk.Open(members.Add)),
        new("GET", Member, Access.Player, desk.Open(members.Read)),
        new("DELETE", Member, Access.Player, desk.Open(members.Remove)),
        new("PUT", Member + "/type", Access.Player, desk.ForMembers(members.SetRank, member => member.Rank == Rank.Owner)),

        new("GET", Me + "/clans/requests", Access.Owner, requests.ListMine),
        new("GET", Clan + "/requests", Access.Player, desk.ForMembers(requests.List, member => member.MayLetIn)),
        new("POST", Clan + "/requests", Access.Player, desk.Open(requests.Create)),
        new("PATCH", Clan + "/requests/{request}", Access.Player, desk.Open(requests.Close)),

        new("GET", Clan + "/messages", Access.Player, desk.ForMembers(chat.Read)),
        new("POST", Clan + "/messages", Access.Player, desk.ForMembers(chat.Write)),
        new("POST", Clan + "/users/messages", Access.Player, desk.ForMembers(chat.Tell)),
        new("POST", Clan + "/messages/{message}/report", Access.Player, desk.ForMembers(chat.Report)),

        new("GET", Clan + "/counters", Access.Player, desk.ForMembers(helps.List)),
        new("POST", Clan + "/counters", Access.Player, desk.ForMembers(helps.Create)),
        new("PATCH", Clan + "/counters/{counter}", Access.Player, desk.ForMembers(helps.Collect)),
        new("DELETE", Clan + "/counters/{counter}", Access.Player, desk.ForMembers(helps.Remove)),
        new("PUT", Clan + "/counters/{counter}/tasks/0/progress", Access.Player, desk.ForMembers(helps.Aid)),

        new("GET", Member + "/counters", Access.Player, desk.ForMembers(task.Read)),
        new("PUT", Member + "/counters/{counter}/tasks/0/progress", Access.Player, desk.ForMembers(task.Add)),
    ];
}
