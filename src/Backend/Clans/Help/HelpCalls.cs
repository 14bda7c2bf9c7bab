/*
 * Answers the calls by which members list, make, fill, collect and remove requests for energy.
 * Each handler gets the caller as a Member; those for a single request look it up with Find, which
 * keeps them to the caller's own clan and to requests that still stand. Changes go to HelpStore,
 * and Helping describes the request for the answer. Checks come before the first write, since the
 * answers are what the game pays out on.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Help;

/// <summary>
/// Asking a clan for energy, and helping others of it. The game gives out energy on the word of these answers, so each comes once.
/// </summary>
internal sealed class HelpCalls(
    ClanDesk desk, HelpStore helps, Helping helping, MemberStore members, Gatherings gatherings, Errands errands, Speech speech,
    Allowances allowances, Rhythm rhythm)
{
    /// <summary>So long a player's request may stand. Those of neighbours have a time of their own.</summary>
    private const int LongestSeconds = 2 * Moment.Day + Allowances.ClockGapSeconds;

    /// <summary>
    /// Pages go by id: with requests 3, 7 and 9, a cursor of 3 and a limit of 1 give 7. A limit
    /// that is too high is refused, not cut. Collected requests are listed until they end.
    /// </summary>
    public Outcome List(Call call, Member member)
    {
        if (!long.TryParse(call.Query("_cursor") ?? "0", CultureInfo.InvariantCulture, out var after)) return Outcome.BadRequest;
        if (!int.TryParse(call.Query("_limit") ?? "200", CultureInfo.InvariantCulture, out var count)) return Outcome.BadRequest;
        if (count is < 0 or > Limits.CountersRead) return Outcome.BadRequest;
        var gathering = GatheringFor(member);
        var found = helps.Of(member.Clan, desk.Now, after, count);
        return Outcome.Ok(new JsonArray([.. found.Select(help => helping.Describe(help, gathering, desk.Now))]));
    }

    public Outcome Create(Call call, Member member)
    {
        var form = call.ReadObject();
        if (ReadWish(form) is not { } wish) return Outcome.Forbidden;
        // Taken only after the wish has passed, so that a refused one doesn't use up the player's
        // turn to ask.
        if (!allowances.TakeAsk(member.Number, desk.Now)) return Outcome.Forbidden;
        var help = helps.Add(member.Clan, member.Number, wish.Goal, desk.Now, wish.Expires, HelpForm.Read(form).ToString());
        var gathering = GatheringFor(member);
        helping.Answer(help, gathering);
        return Outcome.Ok(helping.Describe(help, gathering, desk.Now));
    }

    /// <summary>Each member once, and never more than is missing. A full request is gone for whoever comes late.</summary>
    public Outcome Aid(Call call, Member member)
    {
        if (Find(call, member) is not { } help) return ClanRefusal.UnknownRequest;
        // Requests of neighbours have no form and so allow the most at once. A form never allows
        // more than that, so force can only raise the limit.
        var most = call.Query("force") == "1" ? Helping.MostAtOnce : HelpForm.Of(help.Form)?.MostOfEach ?? Helping.MostAtOnce;
        if (call.ReadObject().Number("value") is not (>= 1 and var value) || value > most) return Outcome.BadRequest;
        var gathering = GatheringFor(member);
        var aids = helping.AidsTo(help, gathering, desk.Now);
        if (help.Asker == member.Number || aids.Any(aid => aid.Helper == member.Number)) return Outcome.Forbidden;
        // With a goal of 20 and a sum of 18, a gift of 5 is stored as 2.
        var missing = help.Goal - Helping.Sum(help, aids);
        if (missing == 0) return ClanRefusal.UnknownRequest;

        helps.AddAid(help.Id, new Aid(member.Number, (int)Math.Min(value, missing), desk.Now));
        members.CountHelp(member.Number);
        if (gathering.Talkers.Any(person => person.Number == help.Asker))
        {
            // The thanks are only planned here, for later, and only if the asker is among those
            // who talk in this gathering.
            var due = desk.Now + speech.Between(rhythm.Answer, $"thanks|{help.Id}");
            errands.Add(member.Clan, due, new SayErrand(Occasion.Thanks, (int)help.Asker, member.Number));
        }
        // Described after the aid was stored, so that the progress counts it.
        return Outcome.Ok(CounterForm.ProgressOf(helping.Describe(help, gathering, desk.Now), member.Clan));
    }

    /// <summary>Once, and only when it is full.</summary>
    public Outcome Collect(Call call, Member member)
    {
        if (Find(call, member) is not { } help) return ClanRefusal.UnknownCounter;
        if (help.Asker != member.Number || help.IsCollected || call.ReadObject().Text("phase") != "Accepted") return Outcome.Forbidden;
        // Counts the stored aids alone, where Aid asks Helping for them with the gathering and the
        // time.
        if (Helping.Sum(help, helps.AidsTo(help.Id)) < help.Goal) return Outcome.Forbidden;
        helps.Collect(help.Id);
        // This copy was read before the change, so the mark is set on it by hand.
        return Outcome.Ok(helping.Describe(help with { IsCollected = true }, GatheringFor(member), desk.Now));
    }

    /// <summary>For the makers of the game, who may then ask again at once.</summary>
    public Outcome Remove(Call call, Member member)
    {
        if (Find(call, member) is not { } help) return ClanRefusal.UnknownCounter;
        if (help.Asker != member.Number || !desk.IsMaker(member.Number)) return Outcome.Forbidden;
        helps.Remove(help.Id);
        allowances.GiveAskBack(member.Number);
        return Outcome.Ok(new JsonObject { ["deleted"] = new JsonArray(call["counter"]), ["failed"] = new JsonArray() });
    }

    private Gathering GatheringFor(Member member) => gatherings.Of(member.Clan, new Moment(desk.Now), member.Number);

    /// <summary>
    /// An unknown id, another clan's request and one that has ended all look the same to the
    /// caller. A request is gone in the very second it ends, as in HelpStore.Of.
    /// </summary>
    private Help? Find(Call call, Member member) =>
        call.Number("counter") is { } id && helps.Find(id) is { } help && help.Clan == member.Clan && help.Expires > desk.Now ? help : null;

    /// <summary>None for anything but a plain wish for energy: rewards would be paid out on its word.</summary>
    private (int Goal, long Expires)? ReadWish(JsonObject form)
    {
        if (form.ToJsonString().Length > Limits.CounterCharacters || form.Text("type") != "Request" || form.Text("phase") != "New")
            return null;
        if (form["tasks"] is not JsonArray { Count: 1 } tasks || tasks[0] is not JsonObject task || HasAssets(task["on"])) return null;
        // The end comes from the game but is measured by the clock here: at 1000, an end of 1000
        // is refused and 1001 passes.
        return task.Number("goal") is >= 1 and <= Helping.MostAskedFor and var goal
            && form.Number("exp") is { } expires && expires > desk.Now && expires <= desk.Now + LongestSeconds
            ? ((int)goal, expires)
            : null;
    }

    /// <summary>
    /// Looks through every list of reward groups: one group with a filled "assets" is enough, an
    /// empty one doesn't count. A group that is no object counts as having some, so doubt leads to
    /// refusal.
    /// </summary>
    private static bool HasAssets(JsonNode? rewards)
    {
        if (rewards is null) return false;
        if (rewards is not JsonObject lists) throw new JsonException("No rewards");
        return lists.Any(list => list.Value is JsonArray groups
            && groups.Any(group => group is not JsonObject fields || fields["assets"] is JsonArray { Count: > 0 }));
    }
}
