/*
 * Handles the calls that list, read, add, remove and rank a clan's members. Those that change
 * something make all their checks before they write. Admission then moves the member in or out and
 * settles what follows for requests, ownership and the clan itself, while Comings and ClanLife are
 * told so that the neighbours can react.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Members;

/// <summary>
/// Coming, leaving and ranks. The game tells others of what its player did, so little is told here: only who leaves can't write any more.
/// </summary>
internal sealed class MemberCalls(
    ClanDesk desk, MemberStore members, RequestStore requests, Admission admission, Comings comings, ClanLife life,
    Neighbourhood neighbours, Profiles profiles)
{
    public Outcome List(Call call, Clan clan) => Outcome.Ok(ClanDesk.Listed([.. members.Of(clan.Id).Select(member => new JsonObject
    {
        ["member"] = desk.Describe(member),
        ["data"] = profiles.Of(member.Number, call.Player) ?? [],
    })]));

    public Outcome Read(Call call, Clan clan) =>
        FindNamed(call, clan) is { } member ? Outcome.Ok(desk.Describe(member)) : ClanRefusal.UnknownMember;

    /// <summary>Oneself to an open clan, or somebody who has asked by one who may let them in.</summary>
    public Outcome Add(Call call, Clan clan)
    {
        if (desk.NumberOf(call.ReadObject().Text("userId")) is not { } who) return Outcome.InvalidUserId;
        if (who != call.Player)
        {
            if (members.Find(call.Player) is not { MayLetIn: true } host || host.Clan != clan.Id) return Outcome.Forbidden;
            // Without an open request a host can't bring anybody in. Enter closes it as accepted,
            // together with whatever else the player has asked for.
            if (requests.FindOpen(clan.Id, who) == null) return ClanRefusal.UnknownRequest;
        }
        else if (clan.HowToJoin != HowToJoin.Open)
        {
            return members.Find(who) == null ? ClanRefusal.AskFirst : ClanRefusal.HasClan;
        }
        if (admission.WhyNot(clan, who) is { } refusal) return refusal;

        // User is only the rank to start from: Enter makes an owner whom the clan awaits its owner
        // again, so the answer describes the member it returns.
        var member = admission.Enter(clan.Id, who, Rank.User, desk.Now);
        if (neighbours.Has(who)) comings.Introduce(member, desk.Now);
        else life.Welcome(member, isHere: who == call.Player, desk.Now);
        return Outcome.Ok(desk.Describe(member));
    }

    public Outcome Remove(Call call, Clan clan)
    {
        if (FindNamed(call, clan) is not { } member) return ClanRefusal.UnknownMember;
        if (member.Number != call.Player)
        {
            if (members.Find(call.Player) is not { } host || host.Clan != clan.Id || !MaySendAway(host, member))
                return Outcome.Forbidden;
            // This has to come before Leave, which may close the clan and drop its notes; one
            // written afterwards would outlast it.
            members.NoteSentAway(clan.Id, member.Number, call.Player, desk.Now);
        }
        else comings.SayGoodbye(member, desk.Now);
        admission.Leave(member, desk.Now);
        life.LookAgain();
        return Outcome.Ok(new JsonObject { ["message"] = "removed", ["userId"] = desk.IdOf(member.Number) });
    }

    public Outcome SetRank(Call call, Member owner)
    {
        var rank = (Rank)(call.ReadObject().Number("value") ?? 0);
        // Owner can't be given here. That rank changes hands in Admission, when an owner leaves or
        // comes back.
        if (rank is not (Rank.User or Rank.Moderator)) return Outcome.BadRequest;
        if (desk.NumberOf(call["user"]) is not { } who || members.Find(who) is not { } member || member.Clan != owner.Clan)
            return ClanRefusal.UnknownMember;
        // Whoever is named isn't counted, so a moderator can be made one again even when all the
        // places are taken.
        var moderators = members.Of(owner.Clan).Count(other => other.Rank == Rank.Moderator && other.Number != who);
        if (member.Number == owner.Number || (rank == Rank.Moderator && moderators >= Member.MostModerators)) return Outcome.Forbidden;
        members.SetRank(who, rank);
        return Outcome.Ok(desk.Describe(member with { Rank = rank }));
    }

    private static bool MaySendAway(Member host, Member member) =>
        host.Rank == Rank.Owner || (host.Rank == Rank.Moderator && member.Rank == Rank.User);

    /// <summary>
    /// A member of another clan is as unknown here as a number that nobody has.
    /// </summary>
    private Member? FindNamed(Call call, Clan clan) =>
        desk.NumberOf(call["user"]) is { } number && members.Find(number) is { } member && member.Clan == clan.Id ? member : null;
}
