using System.Diagnostics;
using System.Globalization;
using System.Text.Json;

namespace BrindleCove.Backend;

/// <summary>The backend without a network: a request in, its answer out. All but those for health and files wait for each other.</summary>
public sealed class BackendApplication : IDisposable
{
    private readonly Lock _gate = new();
    private readonly WorkWatch _work;
    private readonly BackendOptions _options;
    private readonly BackendSecrets _secrets;
    private readonly Database _database;
    private readonly TokenStore _tokens;
    private readonly Replays _replays;
    private readonly AccountStore _accounts;
    private readonly SlotCalls _slots;
    private readonly MessageStore _messages;
    private readonly QuestionStore _questions;
    private readonly Gifts _gifts;
    private readonly BoardStore _boards;
    private readonly ClanHouse _clans;
    private readonly BookCalls _book;
    private readonly LogStore _logs;
    private readonly ContentServer _content;
    private readonly SweepLimit _sweepLimit;
    private readonly Router _router;
    private bool _areCopiesGone;

    public BackendApplication(BackendOptions options) : this(
        options, BackendSecrets.LoadOrMake(options.StoreFolder), Store.Open(options.StoreFolder, options.Clock, options.LogFault))
    {
    }

    /// <param name="database">Ends with this one. If this one can't begin, it remains to be closed.</param>
    internal BackendApplication(BackendOptions options, BackendSecrets secrets, Database database)
    {
        _work = new WorkWatch(options.Clock);
        _secrets = secrets;
        _database = database;
        _options = options = options with { Clock = new KnownTime(options.Clock, _database) };
        _sweepLimit = new SweepLimit(_database, options.Clock);
        _tokens = new TokenStore(_database, options.Clock);
        _replays = new Replays(_database, options.Clock);
        var messageIds = new MessageIds(_database);
        _messages = new MessageStore(_database, messageIds, options.Clock);
        _slots = new SlotCalls(_database, options.Clock, player => _messages.DeleteOf(player, IdentityCalls.EndOfSession));
        _questions = new QuestionStore(_database, options.Clock);
        _boards = new BoardStore(_database, options.Clock);
        _logs = new LogStore(options.StoreFolder == null ? null : Path.Combine(options.StoreFolder, "logs"), options.AppId, options.Clock);
        _content = new ContentServer(options.ContentFolder);
        var logs = new LogCalls(_logs, options.TakesLogs);
        var documents = new DocumentStore(_database, options);
        var chance = Chance.Of(_database, options.Seed);
        var neighbours = Neighbourhood.Of(_database, chance, options.Clock);
        var profiles = new Profiles(_database, documents, neighbours, options.Clock);
        _accounts = new AccountStore(_database, secrets, options.AppId, options.Clock);
        var credentials = new Credentials(secrets);
        var friends = new FriendStore(_database, options.Clock);
        _clans = new ClanHouse(_database, messageIds, _messages, _accounts, neighbours, friends, profiles, options);
        _gifts = new Gifts(_database, friends, _messages, neighbours, options);
        var identities = new IdentityCalls(_accounts, _messages, credentials, options.AppId, WelcomeToTheBook);
        var isShared = KeyValuePair.Create("IsBackendShared", options.IsShared ? "true" : "false");
        var routes = Routes.OfPlayer(
            new AccountCalls(_accounts, _tokens, documents, credentials, secrets, WelcomeToTheBook, SayGoodbye, options),
            new DocumentCalls(documents, profiles, _slots, options), _slots,
            new MessageCalls(_messages, [.. _gifts.Kinds, .. _clans.Letters], _accounts, neighbours, _gifts.Bring, options.AppId),
            new ShopCalls(Catalogue.Shipped(options.LogFault), _database, _messages, options.Clock),
            new EventCalls(_boards, options), new BoardCalls(_boards, new Rivals(chance), FaceOf, options),
            new ServerSettings(
                [.. logs.Settings(), .. _content.Settings(), isShared, .. StoreHistory.Settings(_database), .. options.Settings]), logs,
            new BatchCall(_database, () => _router!));
        _book = new BookCalls(_database, _accounts, credentials, profiles, options.Clock);
        _database.InTransaction(() =>
        {
            if (_book.TearOut(owner => owner.IsDeleted)) Store.AskForWipe(_database); // earlier versions left their pages
        });
        _book.RefreshPages(WelcomeToTheBook);
        var company = Routes.OfCompany(
            identities, new FriendCalls(friends, _accounts, options.AppId), _book, new HelpDeskCalls(_questions));
        _router = new Router([.. routes, .. company, .. _clans.Routes], options.AppId);

        // Whoever has a page is somebody whom the neighbours know.
        void WelcomeToTheBook(long player, string vid)
        {
            if (vid == Vendors.Device) return;
            foreach (var friend in neighbours.Table.Friends) friends.Add(player, friend);
        }

        Face FaceOf(int neighbour, long reader) =>
            new(neighbours.NameOf(neighbour, profiles.LanguageOf(reader)), profiles.FaceOf(neighbours.Find(neighbour), reader));
    }

    public BackendAccess AccessAt(string address) => _secrets.AccessTo(address, _options.AppId);

    public ApiAnswer Answer(ApiRequest request)
    {
        // Asked every second by a game that has lost us: no waiting behind others, no line in the log.
        if (request is { Method: "HEAD", Target: "/health" }) return Complete(new Reply(_work.IsStuck ? 503 : 200, []));

        if (FindContent(request) is { } file) return Complete(file);

        var started = Stopwatch.GetTimestamp();
        ApiRoute? route = null;
        Reply reply;
        lock (_gate)
        {
            try
            {
                _work.Begin();
                reply = Run(request, out route);
            }
            catch (Exception e)
            {
                reply = Fail(e, route?.Pattern);
            }
            finally
            {
                _work.End();
            }
            if (_areCopiesGone) KeepHouse();
        }

        Log(route, reply, Stopwatch.GetElapsedTime(started));
        return Complete(reply);
    }

    /// <summary>Says no before anybody looks at the request.</summary>
    internal ApiAnswer Refuse(Outcome refusal) => Complete(ToReply(refusal));

    /// <summary>Writes a letter with goods to a player. False if there is no such player.</summary>
    /// <param name="user">Their app user id.</param>
    public bool Give(string user, SupportGift gift)
    {
        lock (_gate)
        {
            if (AppUserId.Parse(user, _options.AppId) is not { } player || _accounts.Find(player) is not { IsDeleted: false })
                return false;
            return _database.InTransaction(() =>
                _messages.Send(player, null, SupportGift.MessageType, gift.ToMessage(), MessageStore.HalfYearSeconds)) > 0;
        }
    }

    /// <summary>What players have written to whoever runs this backend, the oldest first.</summary>
    public IReadOnlyList<Question> ReadQuestions()
    {
        lock (_gate)
        {
            return
            [
                .. _questions.All().Select(question => new Question(
                    question.Id, AppUserId.Format(question.Number, _options.AppId), DateTimeOffset.FromUnixTimeSeconds(question.Written),
                    question.Text, JsonSerializer.Deserialize<Dictionary<string, string>>(question.Facts)!, question.Answer)),
            ];
        }
    }

    /// <summary>What players have reported of each other's talk within a week, the oldest first.</summary>
    public IReadOnlyList<ReportedLine> ReadReports()
    {
        lock (_gate) return _clans.ReportedLines();
    }

    /// <summary>Their game shows it as soon as it looks again. False if there is no such letter.</summary>
    public bool AnswerQuestion(long id, string answer)
    {
        ArgumentException.ThrowIfNullOrWhiteSpace(answer);
        lock (_gate) return _database.InTransaction(() => _questions.Answer(id, answer));
    }

    /// <summary>
    /// Shuts a player's account, of which their game hears with its next call, or opens it or gives them tools, of which it hears with its
    /// next start. False if there is no such player.
    /// </summary>
    /// <param name="state">"active", "banned" or "locked"; none leaves it as it is.</param>
    /// <param name="role">"staff" for the makers' tools, "" for none; none leaves it as it is.</param>
    /// <exception cref="ArgumentException">There is no such state or role.</exception>
    public bool Change(string user, string? state, string? role)
    {
        if (state is not (null or AccountState.Active or AccountState.Banned or AccountState.Locked))
            throw new ArgumentException($"No account can be \"{state}\"");
        if (role is not (null or "" or Account.Staff)) throw new ArgumentException($"There is no role \"{role}\"");
        lock (_gate)
            return AppUserId.Parse(user, _options.AppId) is { } player
                && _database.InTransaction(() => _accounts.Change(player, state, role));
    }

    /// <summary>Frees what has expired and copies the store once a day. Every call checks the time itself, so this may be late.</summary>
    public void KeepHouse()
    {
        lock (_gate)
        {
            _work.Begin();
            Try(KeepStore);
            Try(_logs.Sweep); // also if the disk is full
            _work.End();
        }

        void Try(Action task)
        {
            try
            {
                task();
            }
            catch (Exception e)
            {
                LogFault(e, "the housekeeping");
            }
        }
    }

    public void Dispose()
    {
        lock (_gate) _database.Dispose();
    }

    /// <summary>
    /// Nothing of them stays in a copy either. While one can't be deleted, nor can the player: they hear of it, and may try again.
    /// </summary>
    private void SayGoodbye(long player)
    {
        _clans.Forget(player);
        _book.TearOut(owner => owner.Number == player);
        if (_options.StoreFolder == null) return;
        Store.DeleteCopies(_options.StoreFolder);
        Store.AskForWipe(_database);
        _areCopiesGone = true;
    }

    private void KeepStore()
    {
        _areCopiesGone = false;
        _tokens.Sweep();
        _replays.Sweep();
        _gifts.Sweep();
        var until = _sweepLimit.Next();
        _slots.Sweep(until);
        _messages.Sweep(until);
        _boards.Sweep(until);
        _clans.Sweep(until);
        if (_options.StoreFolder == null) return;
        Store.CopyDaily(_database, _options.StoreFolder, _options.Clock);
        Store.WipeDeleted(_database);
    }

    private Reply? FindContent(ApiRequest request)
    {
        try
        {
            return _content.Answer(request);
        }
        catch (Exception e)
        {
            return Fail(e, $"the content: {request.Target}");
        }
    }

    private Reply Fail(Exception e, string? place)
    {
        LogFault(e, place);
        return ToReply(Outcome.Refused(500, "internal-error"));
    }

    /// <summary>Only its kind and place: the message of an error may quote what a player stores.</summary>
    private void LogFault(Exception e, string? place) =>
        _options.LogFault?.Invoke($"{e.GetType()} in {place}{Environment.NewLine}{e.StackTrace}");

    private Reply Run(ApiRequest request, out ApiRoute? route)
    {
        route = null;
        if (request.Body.Length > Limits.BodyBytes) return ToReply(Outcome.Refused(413, "body-too-large"));
        var login = _tokens.Find(request.Authorization);
        if (login is { Player: > 0 and var player, IsByPage: false }) CatchUp(player); // else somebody only looks at their game
        var call = _router.Find(request.Method, request.Target, request.Body, login);
        route = call.Route;
        if (!call.Writes) return Ask();

        return request.RequestId is { } id && route!.IsRemembered
            ? _replays.Once(login!.Value.Player, id, Ask)
            : _database.InTransaction(Ask, reply => reply.IsSuccess);

        Reply Ask() => ToReply(call.Answer());
    }

    /// <summary>
    /// Neighbours do now what they would have done by themselves. Before the player's own request, so that what they said stands above
    /// what they say; and whatever goes wrong there, they are answered.
    /// </summary>
    private void CatchUp(long player)
    {
        if (!_clans.IsLifeDue(player)) return;
        try
        {
            _database.InTransaction(() => _clans.Live(player));
        }
        catch (Exception e) when (e is not OutOfMemoryException)
        {
            LogFault(e, "the life of the clans");
            _clans.LookAgain();
        }
    }

    private void Log(ApiRoute? route, Reply reply, TimeSpan time) => _options.Log?.Invoke(string.Create(
        CultureInfo.InvariantCulture, $"{route?.Method ?? "?"} {route?.Pattern ?? "?"} {reply.Status} {time.TotalMilliseconds:0.0} ms"));

    private static Reply ToReply(Outcome outcome) => new(outcome.Status, outcome.ToBody(), outcome.IsSecret);

    private ApiAnswer Complete(Reply reply) => new(reply.Status, Outcome.ReasonOf(reply.Status), reply.Body,
    [
        // Without the first, the game takes the answer for one of a stranger on the line; from the second it sets its clock.
        KeyValuePair.Create("X-Gateway-Version", "1"),
        KeyValuePair.Create("x-timestamp", WireText.Of(_options.Clock.Seconds())),
    ]);
}
