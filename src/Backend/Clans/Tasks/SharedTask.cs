using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Tasks;

/// <summary>
/// The task on a clan's board. Neighbours do most of it, as the week goes on; what players do comes on top, and one deed is enough for a
/// share. So it is always done by Sunday evening.
/// </summary>
internal sealed class SharedTask(DeedStore deeds, MemberStore members, MessageStore messages, string appId)
{
    private const string Prize = "CounterServiceMessage";
    private const int PrizeKeptSeconds = 1_209_600;
    private const int Personal = 2;
    private const int StagesPerTurn = 10; // it is stored, and there may be more one day
    private const string IdPrefix = "week-";

    private static readonly Occasion[] Stages = [Occasion.TaskNew, Occasion.TaskHalf, Occasion.TaskLeft, Occasion.TaskDone];

    private readonly TasksFile _file = ContentFiles.Read<TasksFile>("tasks.json");

    /// <summary>Somebody has a share that they haven't been given yet.</summary>
    public bool OwesShares => deeds.IsAnyUnpaid();

    public static Turn TurnAt(long now) => LiveCalendar.Ours.TurnAt(LiveRows.ClanTask, now);

    public static Turn TurnBefore(Turn turn) => LiveCalendar.Ours.Turn(LiveRows.ClanTask, turn.Number - 1);

    public static string IdOf(Turn turn) => IdPrefix + WireText.Of(turn.Number);

    public TaskRow TaskOf(Turn turn) => _file.Tasks[LiveCalendar.PlaceInRound(turn.Number, _file.Tasks.Length)];

    /// <param name="count">No more than the whole task at once.</param>
    /// <inheritdoc cref="DeedStore.Add"/>
    public void Add(long player, Turn turn, int count, long report, long now) => deeds.Add(player, turn.Number, count, report, now);

    /// <summary>
    /// Gives a player who is here their share in tasks that are done, once. The share of a player who is away waits: games take no prize
    /// that is older than two weeks, and a keepsake comes only once.
    /// </summary>
    public void PayShares(long player, long now)
    {
        foreach (var share in deeds.UnpaidOf(player))
        {
            var turn = LiveCalendar.Ours.Turn(LiveRows.ClanTask, share.Turn);
            var clan = members.Find(share.Player)?.Clan;
            var isDone = now >= turn.Start + _file.Pace.RestAt || (clan is { } home && DoneBy(home, turn, now) >= TaskOf(turn).Target);
            if (isDone) Pay(share, turn, clan);
        }
    }

    /// <summary>As the game knows a counter of their own. What they see of it stands in its data.</summary>
    public JsonObject Describe(Member member, Turn turn, Lines lines, long now)
    {
        var task = TaskOf(turn);
        var mine = deeds.Of(member.Number, turn.Number);
        var player = AppUserId.Format(member.Number, appId);
        var parameters = task.TaskParameters.KeyList.Zip(task.TaskParameters.ValueList, Parameter)
            .Append(Parameter("Target", WireText.Of(task.Target)));
        return new JsonObject
        {
            ["id"] = IdOf(turn),
            ["type"] = "Personal",
            ["phase"] = "Active",
            ["createDate"] = turn.Start,
            ["startDate"] = turn.Start,
            ["endDate"] = turn.End,
            ["exp"] = turn.End,
            ["from"] = new JsonObject { ["id"] = player, ["type"] = "user" },
            ["data"] = new JsonObject
            {
                ["Name"] = lines.TaskName(task.Id),
                ["Deed"] = lines.DeedOf(task.Id),
                ["ThumbnailName"] = task.ThumbnailName,
                ["Rewards"] = JsonSerializer.SerializeToNode(GiftOf(turn)),
            },
            ["tasks"] = new JsonArray(new JsonObject
            {
                ["index"] = 0,
                ["goal"] = task.Target,
                ["current"] = DoneBy(member.Clan, turn, now),
                ["actors"] = mine.Count == 0 ? [] : new JsonObject([CounterForm.Actor(player, mine.Count, mine.Last)]),
                ["data"] = new JsonObject
                {
                    ["Id"] = task.Id,
                    ["Type"] = (int)task.Type,
                    ["TaskParameters"] = new JsonArray([.. parameters]),
                    ["Order"] = 0,
                },
            }),
        };
    }

    /// <summary>What there is to say about it, as a number that rises with every stage and every week.</summary>
    public long NewsOf(int clan, Turn turn, long now)
    {
        var (done, goal) = (DoneBy(clan, turn, now), TaskOf(turn).Target);
        var stage = done >= goal ? Occasion.TaskDone
            : now >= turn.Start + _file.Pace.Until ? Occasion.TaskLeft
            : done * 2 >= goal ? Occasion.TaskHalf : Occasion.TaskNew;
        return ((long)turn.Number * StagesPerTurn) + Array.IndexOf(Stages, stage);
    }

    /// <summary>Above all that there is to say until the end of this turn.</summary>
    public static long NewsAfter(Turn turn) => ((long)turn.Number + 1) * StagesPerTurn;

    /// <param name="isNamed">Who hasn't heard of the task can't be told that half of it is done.</param>
    public static Occasion OccasionOf(long news, bool isNamed)
    {
        var stage = Stages[LiveCalendar.PlaceInRound(news, StagesPerTurn)];
        return stage == Occasion.TaskHalf && !isNamed ? Occasion.TaskNew : stage;
    }

    /// <summary>
    /// How many a clan has done since it was founded. In weeks in which no player took part, neighbours did most of them; in a clan that a
    /// player has founded, those weeks don't count.
    /// </summary>
    public int TotalOf(Clan clan, Rhythm rhythm, long now)
    {
        var withPlayers = deeds.DoneBy(clan.Id);
        var weeks = clan.IsFounded ? 0 : (now - clan.Created) / Moment.Week;
        return withPlayers + (int)(Math.Max(0, weeks - withPlayers) * rhythm.TasksAWeek);
    }

    private int DoneBy(int clan, Turn turn, long now)
    {
        var goal = TaskOf(turn).Target;
        return now >= turn.Start + _file.Pace.RestAt ? goal : Math.Min(goal, ByNeighbours(turn, now) + deeds.SumOf(clan, turn.Number));
    }

    private int ByNeighbours(Turn turn, long now) =>
        (int)(TaskOf(turn).Target * _file.Pace.Share * Math.Clamp(now - turn.Start, 0, _file.Pace.Until) / _file.Pace.Until);

    private Goods[] GiftOf(Turn turn) => _file.Gifts[LiveCalendar.PlaceInRound(turn.Number, _file.Gifts.Length)];

    private void Pay(Deeds share, Turn turn, int? clan)
    {
        var shares = deeds.Pay(share, clan);
        var keepsakes = _file.Keepsakes.Where(keepsake => keepsake.Shares == shares).SelectMany(keepsake => keepsake.Rewards);
        var player = AppUserId.Format(share.Player, appId);
        messages.Send(share.Player, null, Prize, new JsonObject
        {
            ["Data"] = new JsonObject { ["ct"] = Personal, ["crid"] = player, ["rs"] = "complete", ["cto"] = 0, ["ex"] = IdOf(turn) },
            ["Provider"] = new JsonObject
            {
                ["ClanID"] = WireText.Of(clan ?? 0),
                ["UserID"] = player,
                ["CounterID"] = IdOf(turn),
            },
            ["Assets"] = new JsonArray([.. GiftOf(turn).Concat(keepsakes).Select(goods => new JsonObject
            {
                ["place"] = "Message",
                ["type"] = WireText.Of(goods.Type),
                ["subtype"] = WireText.Of(goods.SubType),
                ["value"] = goods.Amount,
            })]),
        }, PrizeKeptSeconds);
    }

    private static JsonObject Parameter(string key, string value) => new() { ["Key"] = key, ["Value"] = value };
}
