using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans;

/// <summary>Finds the clan that a call is about, checks the caller's rank there, and writes things as the game reads them.</summary>
internal sealed class ClanDesk(
    ClanStore clans, MemberStore members, ClanChat chat, AccountStore accounts, Profiles profiles, SharedTask task,
    Neighbourhood neighbours, Rhythm rhythm, BackendOptions options)
{
    public long Now => options.Clock.Seconds();

    /// <summary>A call that anybody may make.</summary>
    public Func<Call, Outcome> Open(Func<Call, Clan, Outcome> answer) =>
        call => FindClan(call) is { } clan ? answer(call, clan) : ClanRefusal.UnknownClan;

    /// <summary>A call for members of the clan.</summary>
    /// <param name="mayAsk">Who of them; none for all.</param>
    public Func<Call, Outcome> ForMembers(Func<Call, Member, Outcome> answer, Predicate<Member>? mayAsk = null) => call =>
    {
        if (FindClan(call) is not { } clan) return ClanRefusal.UnknownClan;
        if (members.Find(call.Player) is not { } member || member.Clan != clan.Id) return ClanRefusal.NoMember;
        return mayAsk == null || mayAsk(member) ? answer(call, member) : Outcome.Forbidden;
    };

    public Clan? Find(int id, long reader) => clans.Find(id, profiles.LanguageOf(reader), Now);

    /// <summary>None if the text is no id of this app.</summary>
    public long? NumberOf(string? id) => id == null ? null : AppUserId.Parse(id, options.AppId);

    public string IdOf(long number) => AppUserId.Format(number, options.AppId);

    /// <summary>Whether they have the tools of the makers.</summary>
    public bool IsMaker(long player) => accounts.Find(player)?.RoleOr(options.Role) == Account.Staff;

    public JsonObject Describe(Clan clan) => Describe(clan, members.Count(clan.Id));

    public JsonObject Describe(Clan clan, int count) => new()
    {
        ["id"] = clan.Id,
        ["name"] = clan.Name,
        ["description"] = clan.About,
        ["emblem"] = clan.Emblem,
        ["howToJoin"] = clan.HowToJoin,
        ["country"] = clan.Country,
        ["language"] = clan.Language,
        ["requirements"] = new JsonObject { ["level"] = clan.Level },
        ["memberCount"] = count,
        ["score"] = 0,
        ["totalScore"] = task.TotalOf(clan, rhythm, Now),
        ["createTime"] = clan.Created,
        ["lastActivityTime"] = clan.LastActivity,
        ["lastSocialActivityTime"] = clan.LastTalk,
    };

    public JsonObject Describe(Member member) => new()
    {
        ["clanId"] = member.Clan,
        ["userId"] = IdOf(member.Number),
        ["type"] = (int)member.Rank,
        ["joinTime"] = member.Joined,
        ["lastActivityTime"] = neighbours.Has(member.Number)
            ? LastSeen(neighbours.Find(member.Number), member.Clan)
            : Math.Max(member.Joined, member.LastSeen),
        ["phase"] = 0,
        ["score"] = 0,
    };

    public JsonObject Describe(JoinRequest request) => new()
    {
        ["id"] = request.Id,
        ["clanId"] = request.Clan,
        ["userId"] = IdOf(request.Number),
        ["status"] = (int)request.Status,
        ["createTime"] = request.Created,
    };

    public static JsonObject Listed(IReadOnlyCollection<JsonNode> items) =>
        new() { ["count"] = items.Count, ["items"] = new JsonArray([.. items]) };

    private Clan? FindClan(Call call) =>
        call.Number("clan") is { } id and <= int.MaxValue ? Find((int)id, call.Player) : null;

    /// <summary>Within the last hour while they are awake, and else when they went to bed, or got up once more to say something.</summary>
    private long LastSeen(Neighbour neighbour, int clan)
    {
        var time = options.Clock.GetLocalNow();
        if (neighbour.Hours.Hold(time.Hour))
            return Now - neighbours.Chance.Draw($"seen|{neighbour.Number}|{Now / Moment.Hour}", Moment.Hour);
        var hours = (time.Hour - neighbour.Hours.To + 24) % 24;
        var bedtime = Now - (hours * Moment.Hour) - (time.Minute * Moment.Minute) - time.Second;
        return chat.LastWordOf(neighbour.Number, clan, since: bedtime, Now) ?? bedtime;
    }
}
