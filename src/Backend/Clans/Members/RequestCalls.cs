/*
 * Handles requests to join a clan: listing them for a host or for whoever has asked, creating them
 * and closing them. A request starts as pending. Close ends it as cancelled or rejected, while it
 * becomes accepted in Admission.Enter, when the player is let in.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Members;

/// <summary>Asking to be let into a clan.</summary>
internal sealed class RequestCalls(
    ClanDesk desk, MemberStore members, RequestStore requests, Admission admission, Errands errands, Profiles profiles, Rhythm rhythm)
{
    public Outcome List(Call call, Member host) => Outcome.Ok(ClanDesk.Listed([.. requests.OpenTo(host.Clan)
        .Select(request => new JsonObject
        {
            ["request"] = desk.Describe(request),
            ["data"] = profiles.Of(request.Number, call.Player) ?? [],
        })]));

    /// <summary>
    /// A request whose clan the desk doesn't find for this player is left out of the list.
    /// </summary>
    public Outcome ListMine(Call call) => Outcome.Ok(ClanDesk.Listed([.. requests.OpenOf(call.Player)
        .Select(request => (Request: request, Clan: desk.Find(request.Clan, call.Player)))
        .Where(asked => asked.Clan != null)
        .Select(asked => new JsonObject { ["request"] = desk.Describe(asked.Request), ["data"] = desk.Describe(asked.Clan!) })]));

    public Outcome Create(Call call, Clan clan)
    {
        // The id may be missing, but one that is given must be the caller's own; one that yields
        // no number is refused too.
        if (call.ReadObject().Text("userId") is { } who && desk.NumberOf(who) != call.Player) return Outcome.Forbidden;
        if (clan.HowToJoin != HowToJoin.ByRequest) return Outcome.Forbidden;
        if (admission.WhyNot(clan, call.Player) is { } refusal) return refusal;
        // Only a pending request to this same clan stands in the way. After a closed one they may
        // ask again.
        if (requests.FindOpen(clan.Id, call.Player) != null) return ClanRefusal.HasAsked;
        var request = requests.Add(clan.Id, call.Player, desk.Now);

        // Where a neighbour is the owner they open: also to who has founded the clan, left it and comes back.
        if (members.IsOwnedByNeighbour(clan.Id)) errands.Add(clan.Id, desk.Now + rhythm.Accept, new OpenErrand(request.Id));
        return Outcome.Ok(desk.Describe(request));
    }

    /// <summary>Taken back by who has asked, or turned down by one who may let them in.</summary>
    public Outcome Close(Call call, Clan clan)
    {
        // Pending stands for every other text, "accepted" included, and is refused below.
        var status = call.ReadObject().Text("status") switch
        {
            "cancelled" => RequestStatus.Cancelled,
            "rejected" => RequestStatus.Rejected,
            _ => RequestStatus.Pending,
        };
        if (status == RequestStatus.Pending) return Outcome.BadRequest;
        if (call.Number("request") is not { } id || requests.Find(id) is not { } request || request.Clan != clan.Id)
            return ClanRefusal.UnknownRequest;
        var isHost = members.Find(call.Player) is { MayLetIn: true } host && host.Clan == clan.Id;
        // Not even a host can cancel for somebody else, and whoever has asked can't reject.
        if (status == RequestStatus.Cancelled ? request.Number != call.Player : !isHost) return Outcome.Forbidden;
        // The store's Close overwrites any status, so this check keeps an accepted request from
        // being rejected later.
        return request.Status == RequestStatus.Pending
            ? Outcome.Ok(desk.Describe(requests.Close(request, status)))
            : ClanRefusal.UnknownRequest;
    }
}
