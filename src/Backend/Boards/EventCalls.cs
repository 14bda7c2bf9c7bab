/*
 * Answers which contests run now, which come next and what one of them looks like, and lets a
 * player join. LiveEvent works the contests out from calendar and clock at each call; only Join
 * writes, through BoardStore. The leaderboardId it returns is what BoardCalls parses, and
 * BoardCalls refuses a player for whom Join has made no row.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Boards;

/// <summary>Which contests there are, and taking part.</summary>
internal sealed class EventCalls(BoardStore boards, BackendOptions options)
{
    /// <summary>Whatever is cleared counts, not one type alone.</summary>
    private const int AnyMapItem = -1;

    private const string Group = "rivals";

    private long Now => options.Clock.Seconds();

    /// <summary>
    /// Running gives null for a kind between two turns, and OfType drops it.
    /// </summary>
    public Outcome ListRunning(Call call) =>
        List(EventKind.All.Select(kind => LiveEvent.Running(kind, Now)).OfType<LiveEvent>());

    public Outcome ListNext(Call call) => List(EventKind.All.Select(kind => LiveEvent.Next(kind, Now)));

    public Outcome Read(Call call) => Find(call) is { } contest ? Outcome.Ok(Describe(contest)) : Unknown;

    /// <summary>Whoever takes part already hears the same again.</summary>
    public Outcome Join(Call call)
    {
        var body = call.ReadObject();
        var (member, tag) = (body.Text("memberId"), body.Text("tag"));
        if (tag?.Length > Limits.BoardTagCharacters) return Outcome.BadRequest;
        if (member != AppUserId.Format(call.Player, options.AppId)) return Outcome.Refused(403, "invalid-user-id");
        if (Find(call) is not { } contest) return Unknown;
        // Find also knows the coming turn and those lately over, so being found isn't enough to
        // join.
        if (!contest.Turn.IsRunning(Now)) return Outcome.Refused(403, "event-not-running");

        // A second join keeps the row of the first with its time and tag; the new tag is dropped.
        var entry = boards.Join(contest, call.Player, tag);
        return Outcome.Ok(new JsonObject
        {
            ["eventId"] = contest.Id,
            ["groupId"] = contest.Id,
            ["groupType"] = Group,
            ["joinTime"] = entry.Joined,
            ["leaderboardId"] = new BoardId(contest.Id, call.Player).ToString(),
            ["memberId"] = member,
        });
    }

    private static Outcome Unknown => Outcome.Refused(404, "event-not-found");

    /// <summary>
    /// The bound comes before the cast, which would turn a larger number into some other id. As an
    /// example, 3000005 is turn 5 of TradeRace.
    /// </summary>
    private LiveEvent? Find(Call call) => call.Number("event") is { } id and <= int.MaxValue ? LiveEvent.Find((int)id, Now) : null;

    private Outcome List(IEnumerable<LiveEvent> contests) => Outcome.Ok(new JsonArray([.. contests.Select(Describe)]));

    private JsonNode Describe(LiveEvent contest) => new JsonObject
    {
        ["id"] = contest.Id,
        ["type"] = contest.Kind.Type,
        ["name"] = contest.Kind.Board,
        ["appId"] = options.AppId,
        ["startTime"] = contest.Turn.Start,
        ["endTime"] = contest.Turn.End,
        ["appData"] = new JsonObject { ["MapItemType"] = AnyMapItem, ["LeaderboardName"] = contest.Kind.Board }.ToJsonString(),
    };
}
