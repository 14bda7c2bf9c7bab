/*
 * Answers what a clan member does in the chat: reading, writing and reporting lines, and telling
 * news to all players of the clan. Write and Tell check the message's type and fields before
 * anything is stored, and MaySay then decides whether this member may write such a line. Listening
 * judges talk before it is stored, because its verdict decides whether ClanChat writes the line
 * down, and answers once the line is there.
 */
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Talk;

/// <summary>What a player says in their clan, and what they tell all members.</summary>
internal sealed class ChatCalls(
    ClanDesk desk, ClanChat chat, LineMemory memory, MemberStore members, ClanNews news, Listening listening, Allowances allowances,
    ClanStore clans, string appId)
{
    private const int NewsKinds = 7;

    public Outcome Read(Call call, Member member)
    {
        listening.Prepare();
        return MessagePage.Of(call) is { } page
            ? Outcome.Ok(new JsonArray([.. chat.Read(member.Clan, page, desk.Now).Select(message => message.ToJson(appId))]))
            : Outcome.BadRequest;
    }

    public Outcome Write(Call call, Member member)
    {
        var body = call.ReadObject();
        if (body.Text("type") != ClanChat.MessageType || body["message"] is not JsonObject message) return Outcome.Forbidden;
        // Without "typ" a line is talk, as 0 is Talk. A number that MaySay has no case for, such
        // as 2 for Leave, ends as Forbidden.
        var (text, kind) = (message.Text("m") ?? "", (ChatKind)(message.Number("typ") ?? 0));
        var about = desk.NumberOf(message.Text("id")) ?? member.Number;
        var name = message.Text("name") ?? "";
        if (!Limits.IsPlain(text, Limits.ChatCharacters) || !Limits.IsPlain(name, Limits.MemberNameCharacters))
            return Outcome.BadRequest;
        // Stands before MarkActive, so a refused line doesn't count as activity of the clan.
        if (!MaySay(member, kind, about)) return Outcome.Forbidden;

        clans.MarkActive(member.Clan, isTalk: true, desk.Now);
        // Blank talk is stored like other lines, but neither judged nor answered.
        var isTalk = kind == ChatKind.Talk && !string.IsNullOrWhiteSpace(text);
        var meaning = isTalk ? listening.MeaningOf(member.Clan, member.Number, text, desk.Now) : Meaning.Nod;
        var isSecret = isTalk && meaning == Meaning.Grave;
        var written = chat.Add(member.Clan, new ChatLine(member.Number, name, text, kind, about), new Moment(desk.Now), isSecret);
        if (isTalk) listening.Answer(member.Clan, member.Number, text, meaning, desk.Now);
        return Outcome.Ok(written.ToJson(appId)) with { IsSecret = isSecret };
    }

    /// <summary>Into the letter box of every player here, their own, too.</summary>
    public Outcome Tell(Call call, Member member)
    {
        var body = call.ReadObject();
        if (body.Text("type") != ClanNews.Type || body["message"] is not JsonObject told) return Outcome.Forbidden;
        // A missing number fails the pattern as well, so kind is from 1 to 7 below.
        if (told.Number("crat") is not (>= 1 and <= NewsKinds and var kind)) return Outcome.BadRequest;
        if (told.Text("name") is not { } name || !Limits.IsPlain(name, Limits.MemberNameCharacters)) return Outcome.BadRequest;
        // Taken after the checks, so a malformed message uses up nothing of the allowance.
        if (!allowances.TakeNews(member.Number, desk.Now)) return ClanRefusal.TooMuchNews;
        // With now at 1000, an "at" of 1500 becomes 1000, -5 becomes 0, and a missing one 1000.
        var time = Math.Clamp(told.Number("at") ?? desk.Now, 0, desk.Now);
        news.Tell(members.PlayersOf(member.Clan), member.Number, name, kind, time);
        listening.Cheer(member.Clan, member.Number, desk.Now);
        return Outcome.Ok(new JsonArray());
    }

    public Outcome Report(Call call, Member member)
    {
        // Has looks only in the member's own clan, so another clan's line is answered as if it
        // didn't exist.
        if (MessageIds.Parse(call["message"]) is not { } id || !chat.Has(member.Clan, id)) return Outcome.Refused(404, "message-not-found");
        memory.Report(id, member.Number, desk.Now);
        return Outcome.Ok();
    }

    /// <summary>
    /// Talk is only about oneself. A join may be told by the newcomer, or by a member who may let
    /// people in once the newcomer is in the same clan.
    /// </summary>
    private bool MaySay(Member member, ChatKind kind, long about) => kind switch
    {
        ChatKind.Talk => about == member.Number,
        ChatKind.Join => about == member.Number || (member.MayLetIn && members.Find(about)?.Clan == member.Clan),
        ChatKind.Kick => member.Rank != Rank.User && members.WasJustSentAway(member.Clan, about, member.Number, desk.Now),
        _ => false,
    };
}
