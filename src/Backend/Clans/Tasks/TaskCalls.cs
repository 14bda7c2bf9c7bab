using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Tasks;

/// <summary>The board: what a clan does together this week.</summary>
internal sealed class TaskCalls(ClanDesk desk, SharedTask task, Neighbourhood neighbours, Profiles profiles)
{
    public Outcome Read(Call call, Member member) => call["user"] == desk.IdOf(member.Number)
        ? Outcome.Ok(new JsonArray(
            task.Describe(member, SharedTask.TurnAt(desk.Now), neighbours.LinesIn(profiles.LanguageOf(member.Number)), desk.Now)))
        : ClanRefusal.Forbidden;

    /// <summary>
    /// Adds what the player has done. Deeds of a week that is over are taken, so that their game forgets them, and count nowhere.
    /// </summary>
    public Outcome Add(Call call, Member member)
    {
        if (call["user"] != desk.IdOf(member.Number)) return ClanRefusal.Forbidden;
        var turn = SharedTask.TurnAt(desk.Now);
        var isPast = call["counter"] == SharedTask.IdOf(turn with { Number = turn.Number - 1 });
        if (!isPast && call["counter"] != SharedTask.IdOf(turn)) return ClanRefusal.UnknownCounter;
        var goal = task.TaskOf(turn).Target;
        var report = call.ReadObject();
        if (report.Number("value") is not { } count || count < 0 || count > goal) return ClanRefusal.BadRequest;

        if (!isPast && count > 0) task.Add(member.Number, turn, (int)count, report.Number("report") ?? 0, desk.Now);
        task.PayShares(desk.Now);
        return Outcome.Ok(new JsonObject
        {
            ["clanId"] = member.Clan,
            ["counterId"] = call["counter"],
            ["taskIndex"] = 0,
            ["current"] = task.DoneBy(member.Clan, turn, desk.Now),
            ["goal"] = goal,
            ["actors"] = task.DescribeActors(task.DeedsOf(member.Number, turn)),
        });
    }
}
