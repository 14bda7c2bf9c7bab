using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Boards;

/// <summary>Points, and who is where.</summary>
/// <param name="faceOf">Of a neighbour, as a player sees it.</param>
internal sealed class BoardCalls(BoardStore boards, Rivals rivals, Func<int, long, Face> faceOf, BackendOptions options)
{
    private long Now => options.Clock.Seconds();

    /// <summary>
    /// Adds what the player has done since they told last. After the end nothing counts any more, but it isn't refused, so that their
    /// game forgets those points.
    /// </summary>
    public Outcome AddPoints(Call call)
    {
        var body = call.ReadObject();
        var tag = body.Text("tag");
        if (body.Number("points") is not (>= 0 and <= Limits.PointsAtOnce and var points) || tag?.Length > Limits.BoardTagCharacters)
            return Outcome.BadRequest;
        if (Find(call, out var board, out var contest) is { } refusal) return refusal;

        if (contest.Turn.IsRunning(Now)) boards.Add(board, points, body.Number("total"), tag);
        return Outcome.Ok(Rank(board, contest).First(member => member.Number == call.Player).ToJson(options.AppId));
    }

    /// <summary>All of them: the player is always there, even without a point.</summary>
    public Outcome Read(Call call) => Find(call, out var board, out var contest) is { } refusal
        ? refusal
        : Outcome.Ok(new JsonObject(Rank(board, contest)
            .Select(member => member.Number == call.Player ? member : member with { Tag = TagOf((int)member.Number, call.Player) })
            .Select(member =>
                KeyValuePair.Create(AppUserId.Format(member.Number, options.AppId), (JsonNode?)member.ToJson(options.AppId)))));

    private Outcome? Find(Call call, out BoardId board, out LiveEvent contest)
    {
        (board, contest) = (default, null!);
        if (BoardId.Parse(call["board"]) is not { } asked || LiveEvent.Find(asked.Contest, Now) is not { } found)
            return Outcome.Refused(404, "leaderboard-not-found");
        if (asked.Player != call.Player) return Outcome.Forbidden;
        if (boards.Find(asked) == null) return Outcome.Refused(403, "not-joined");
        (board, contest) = (asked, found);
        return null;
    }

    /// <summary>Of equals the player comes first. Only their own tag is there: those of the others take long to write.</summary>
    private IEnumerable<BoardMember> Rank(BoardId board, LiveEvent contest)
    {
        var player = boards.Find(board)!;
        return rivals.Of(contest, Now)
            .Select(rival => new BoardMember(rival.Neighbour, rival.Score, contest.Turn.Start, Tag: null))
            .Prepend(new BoardMember(board.Player, player.Score, player.Joined, player.Tag))
            .OrderByDescending(member => member.Score) // keeps the order of equals
            .Select((member, rank) => member with { Rank = rank });
    }

    private string TagOf(int neighbour, long reader)
    {
        var person = faceOf(neighbour, reader);
        return new JsonObject { ["Name"] = person.Name, ["FacebookId"] = null, ["AvatarId"] = person.Avatar }.ToJsonString();
    }

    private sealed record BoardMember(long Number, long Score, long Joined, string? Tag, int Rank = 0)
    {
        public JsonObject ToJson(string appId)
        {
            var answer = new JsonObject
            {
                ["id"] = AppUserId.Format(Number, appId),
                ["appuid"] = AppUserId.Format(Number, appId),
                ["scr"] = WireText.Of(Score),
                ["rank"] = WireText.Of(Rank),
                ["join"] = WireText.Of(Joined),
            };
            if (Tag != null) answer["tag"] = Tag;
            return answer;
        }
    }
}
