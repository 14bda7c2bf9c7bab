/*
 * Reads, lists, searches, founds and changes clans, and notes activity in them. Create and Change
 * take their input through ReadForm, which gives a checked form or null, so a bad one is refused
 * before anything is stored. ClanStore keeps the clans and MemberStore tells who belongs to them,
 * while ClanDesk looks them up for a reader and writes the answers. Change and Touch act on the
 * clan of the member they are given.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans;

/// <summary>Finding, founding and changing clans.</summary>
internal sealed class ClanCalls(
    ClanDesk desk, ClanStore clans, MemberStore members, Admission admission, Comings comings, ClanLife life, FriendStore friends,
    Profiles profiles)
{
    private const int EmblemParts = 8;
    private const int HighestLevel = 1000;

    public Outcome ReadMine(Call call) => members.Find(call.Player) is { } member && desk.Find(member.Clan, call.Player) is { } clan
        ? Outcome.Ok(desk.Describe(clan))
        : Outcome.Refused(404, "not-member");

    /// <summary>Friends without a clan are left out.</summary>
    public Outcome ListOfFriends(Call call) => Outcome.Ok(new JsonObject(friends.Of(call.Player)
        .Select(friend => (Friend: friend, Clan: members.Find(friend) is { } member ? desk.Find(member.Clan, call.Player) : null))
        .Where(found => found.Clan != null)
        .Select(found => KeyValuePair.Create(desk.IdOf(found.Friend), (JsonNode?)desk.Describe(found.Clan!)))));

    public Outcome Create(Call call)
    {
        if (ReadForm(call.ReadObject()) is not { } form) return Outcome.BadRequest;
        if (members.Find(call.Player) != null) return ClanRefusal.HasClan;
        // The clan has to be stored before its founder enters, because Create hands out the id
        // that Enter needs.
        var clan = desk.Find(clans.Create(form, desk.Now), call.Player)!;
        admission.Enter(clan.Id, call.Player, Rank.Owner, desk.Now);
        comings.SendTo(clan, desk.Now);
        life.Begin(clan.Id, desk.Now);
        return Outcome.Ok(desk.Describe(clan));
    }

    /// <summary>
    /// Rank isn't looked at here: the member must have been checked before, as ClanDesk.ForMembers
    /// does with its mayAsk. A field left out of the body goes into the form as its default, not as
    /// the clan's present value.
    /// </summary>
    public Outcome Change(Call call, Member member)
    {
        if (ReadForm(call.ReadObject()) is not { } form) return Outcome.BadRequest;
        clans.Change(member.Clan, form);
        return Outcome.Ok(desk.Describe(desk.Find(member.Clan, call.Player)!));
    }

    public Outcome Touch(Call call, Member member)
    {
        // An empty body isn't parsed at all and counts as activity without talk.
        var isTalk = call.Body.Length > 0 && call.ReadObject().Text("activityType") == "social";
        clans.MarkActive(member.Clan, isTalk, desk.Now);
        return Outcome.Ok();
    }

    public Outcome Search(Call call)
    {
        if (ClanSearch.Read(call.Query("filterlist"), call.Query("info"), call.Query("_orderBy")) is not { } search)
            return Outcome.BadRequest;
        // The level in the filter is taken as the caller's own and noted whatever the search
        // finds.
        if (search.Level is { } level) admission.NoteLevel(call.Player, level);
        var counts = members.CountAll();
        // KeepAwake has to come before the search runs, which would otherwise judge the clan by
        // its old times. A clan missing from the counts has 0 members.
        var all = clans.All(profiles.LanguageOf(call.Player), desk.Now)
            .Select(clan => new FoundClan(KeepAwake(clan, call.Player), counts.GetValueOrDefault(clan.Id)));
        var found = search.Run([.. all]);
        return Outcome.Ok(ClanDesk.Listed([.. found.Select(entry => desk.Describe(entry.Clan, entry.Members))]));
    }

    /// <summary>
    /// Others look after a clan whose founder has left, and await them. It may have been quiet there since, and quiet clans aren't found:
    /// the founder would look for it in vain.
    /// </summary>
    private Clan KeepAwake(Clan clan, long player) => clan.IsFounded && members.AwaitedOwner(clan.Id) == player
        ? clan with { LastActivity = desk.Now, LastTalk = desk.Now }
        : clan;

    private static ClanForm? ReadForm(JsonObject body)
    {
        var (name, about) = (body.Text("name")?.Trim(), body.Text("description") ?? "");
        var howToJoin = body.Text("howToJoin") ?? HowToJoin.Open;
        var level = (body["requirements"] as JsonObject)?.Number("level") ?? 0;
        var (country, language) = (body.Text("country") ?? "", body.Text("language") ?? "");
        if (name == null || Limits.IsBlank(name) || !Limits.IsPlain(name, Limits.ClanNameCharacters)
            || !Limits.IsPlain(about, Limits.ClanAboutCharacters)) return null;
        if (!Limits.IsPlain(country, Limits.ClanNameCharacters) || !Limits.IsPlain(language, Limits.ClanNameCharacters)) return null;
        if (howToJoin is not (HowToJoin.Open or HowToJoin.ByRequest or HowToJoin.ByInvite) || level is < 0 or > HighestLevel) return null;
        // The emblem, like the name, has no default: without it there is no form. Level is at most
        // 1000 by now, so the cast loses nothing.
        return body.Text("emblem") is { } emblem && ReadEmblem(emblem) is { } parts
            ? new(name, about, parts, howToJoin, country, language, (int)level)
            : null;
    }

    /// <summary>Written anew, since the games of others read it. None for what is no emblem.</summary>
    private static string? ReadEmblem(string text)
    {
        if (StrictJson.Parse(text) is not JsonObject parts) return null;
        var emblem = new JsonObject();
        foreach (var name in parts.Select(part => part.Key))
        {
            // Only the keys 1 and 2 pass, each with a number from 1 to 8, and either may be
            // missing. What is written comes from the parsed number, so "+3" isn't handed on as it
            // was sent.
            if (name is not ("1" or "2") || !int.TryParse(parts.Text(name), CultureInfo.InvariantCulture, out var part)
                || part is < 1 or > EmblemParts) return null;
            emblem[name] = WireText.Of(part);
        }
        return emblem.ToJsonString();
    }
}
