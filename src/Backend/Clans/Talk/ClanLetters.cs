using System.Globalization;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Clans.Talk;

/// <summary>
/// What members of a clan may write into each other's letter boxes. Games believe these letters: that somebody was sent away or helped
/// must be true, and that they were let in or given another rank must come from a member who can do that.
/// </summary>
internal sealed class ClanLetters(MemberStore members, HelpStore helps, MessageStore messages, BackendOptions options)
{
    public IEnumerable<LetterKind> Kinds =>
    [
        new(Comings.Notice, LetterForm.Of(["aId", "mes"], ["cid", "st"]), Comings.NoticeKeptSeconds,
            letter => IsCredible(letter) ? null : Outcome.Forbidden),
        new(Helping.Notice, WriteHelp, MessageStore.HalfYearSeconds, RefuseHelp),
    ];

    private long Now => options.Clock.Seconds();

    private static JsonObject WriteHelp(JsonObject sent)
    {
        var letter = LetterForm.Of(["msg", "name", "cd"], [])(sent);
        var help = long.TryParse((sent["mi"] as JsonObject)?.Text(Helping.CounterId), CultureInfo.InvariantCulture, out var id) ? id : 0;
        letter["mi"] = new JsonObject { [Helping.CounterId] = WireText.Of(help) };
        return letter;
    }

    /// <summary>One notice of each help: many would push gifts out of the box.</summary>
    private Outcome? RefuseHelp(Letter letter)
    {
        var help = letter.Body["mi"]!.AsObject().Text(Helping.CounterId)!;
        if (!IsTrueHelp(letter, long.Parse(help, CultureInfo.InvariantCulture))) return Outcome.Forbidden;
        return messages.HasNoticeOf(help, letter) ? LetterKind.AlreadySent : null;
    }

    private bool IsCredible(Letter letter)
    {
        if (letter.Body.Text("aId") != AppUserId.Format(letter.From, options.AppId) || letter.Body.Number("cid") is not { } clan)
            return false;
        var kind = (NoticeKind)(letter.Body.Number("st") ?? 0);
        if (kind == NoticeKind.SentAway) return members.WasJustSentAway(clan, letter.To, letter.From, Now);
        if (members.Find(letter.From) is not { } host || host.Clan != clan || members.Find(letter.To)?.Clan != host.Clan) return false;
        return kind switch
        {
            NoticeKind.RankChanged => host.Rank == Rank.Owner,
            NoticeKind.Accepted => host.MayLetIn,
            _ => false,
        };
    }

    private bool IsTrueHelp(Letter letter, long id)
    {
        if (helps.Find(id) is not { } help) return false;
        if (help.Asker != letter.To || help.Expires <= Now) return false;
        return letter.Body.Text("msg") == WireText.Of(help.Clan) && helps.AidsTo(id).Any(aid => aid.Helper == letter.From);
    }
}
