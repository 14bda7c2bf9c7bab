using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Tasks;

/// <summary>The board: what a clan does together this week.</summary>
internal sealed class TaskCalls(ClanDesk desk, SharedTask task, Neighbourhood neighbours, Profiles profiles)
{
    public Outcome Read(Call call, Member member) => call["user"] == desk.IdOf(member.Number)
        ? Outcome.Ok(new JsonArray(Describe(member, SharedTask.TurnAt(desk.Now))))
        : Outcome.Forbidden;

    /// <summary>
    /// Adds what the player has done. Deeds of the week before are taken, so that their game forgets them, and count nowhere.
    /// </summary>
    public Outcome Add(Call call, Member member)
    {
        if (call["user"] != desk.IdOf(member.Number)) return Outcome.Forbidden;
        var running = SharedTask.TurnAt(desk.Now);
        var last = SharedTask.TurnBefore(running);
        var turn = call["counter"] == SharedTask.IdOf(last) ? last : running;
        if (call["counter"] != SharedTask.IdOf(turn)) return ClanRefusal.UnknownCounter;
        var report = call.ReadObject();
        if (report.Number("value") is not { } count || count < 0 || count > task.TaskOf(turn).Target) return Outcome.BadRequest;

        if (turn == running && count > 0) task.Add(member.Number, turn, (int)count, report.Number("report") ?? 0, desk.Now);
        task.PayShares(member.Number, desk.Now);
        return Outcome.Ok(CounterForm.ProgressOf(Describe(member, turn), member.Clan));
    }

    private JsonObject Describe(Member member, Turn turn) =>
        task.Describe(member, turn, neighbours.LinesIn(profiles.LanguageOf(member.Number)), desk.Now);
}
