/*
 * Fills a talk bubble with the face, name and words of whoever wrote the line, and opens a menu
 * when it is tapped. Refresh sets the texts and ends with OnAgeChanged, which places the time and
 * works out the bubble's width. Both rely on Line.TextSize, which the chat list measures from the
 * same TextOf before it shows the line.
 */
using BrindleCove.Framework.Backend.Blocking;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>What somebody says, in a bubble as wide as their words. A tap on it offers to silence or report them.</summary>
public sealed class ClanChatItem : ChatRow
{
    internal const float Padding = 26;
    internal const float TextTop = 42;

    private const float GapBeforeTime = 14;

    [Inject] private readonly MemberNames _memberNames = null!;
    [Inject] private readonly MemberDeeds _memberDeeds = null!;
    [Inject] private readonly UserBlockManager _userBlockManager = null!;
    [Inject] private readonly ClanReportManager _clanReportManager = null!;
    [Inject] private readonly ClanQuestions _clanQuestions = null!;
    [Inject] private readonly ClanErrorHandler _errorHandler = null!;
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ISupportDesk _supportDesk = null!;

    public Avatar Avatar { get; set; } = null!; // all of these are set by the template
    public Label Name { get; set; } = null!;
    public Label Message { get; set; } = null!;
    public Image BgImage { get; set; } = null!;

    /// <summary>None on the player's own bubbles.</summary>
    public VelButton? Button { get; set; }

    private WispMessageInfo Letter => Line.Entry.WispMessageInfo!;

    /// <summary>
    /// The list's ruler measures this very text, so Refresh has to show it through here too, or the
    /// bubble would no longer fit its words.
    /// </summary>
    public static string TextOf(ChatLine line) => PlayersWords.ToLine(WordsOf(line).message);

    protected override void OnStart() => Button?.Clicked.Add(ShowInfoBubble);

    protected override void Refresh()
    {
        // The id inside the message wins; the entry's id stands in when that one is null.
        var userId = WordsOf(Line).id ?? Line.Entry.WispId;
        Avatar.Init(userId);
        Name.Text = _memberNames.Of(userId, WordsOf(Line).name);
        Message.Text = TextOf(Line);
        // OnAgeChanged adds the same 4 to the width of the words, so change both together.
        Message.Sized(Line.TextSize.X + 4, Line.TextSize.Y + 2);
        OnAgeChanged();
    }

    protected override void OnAgeChanged()
    {
        var (name, time) = (Name.PreferredSize.X + 2, Time!.PreferredSize.X + 2);
        Name.Rect().SizeDelta = Name.Rect().SizeDelta with { X = name };
        Time.Rect().SizeDelta = Time.Rect().SizeDelta with { X = time };
        Time.Rect().AnchoredPosition = Time.Rect().AnchoredPosition with { X = Padding + name + GapBeforeTime };
        // The wider of headline and words decides. With a name of 100, a time of 60 and words of
        // 300 it compares 174 with 304, and two paddings of 26 make the bubble 356 wide.
        BgImage.Sized(Math.Max(name + GapBeforeTime + time, Line.TextSize.X + 4) + (2 * Padding), Line.Height);
    }

    private static WispClanChatMessage WordsOf(ChatLine line) => (WispClanChatMessage)line.Entry.WispMessageInfo!.Message;

    private void ShowInfoBubble()
    {
        // Taken now, because the deeds run later, when this row may already show another line.
        var (id, name, letter) = (Line.Entry.WispId, Name.Text, Letter);
        List<Deed> deeds = [_memberDeeds.SilenceOrHear(id, name)];
        if (_clanReportManager.IsClanChatsReportingEnabled || _supportDesk.IsReady())
            deeds.Add(new("warning", "clan.menu.report", () => _clanQuestions.ReportConfirmation(name, () => Report(letter, id, name))));
        // While the menu the list holds is alive, AddNewer keeps new lines back unless the player
        // has spoken, so the row beside it doesn't move.
        List.ChatContextItem = DeedMenu.Open(List.Window, BgImage.RectTransform, isBeside: true, deeds);
    }

    /// <summary>Where the clan service takes no reports, those who look after the backend get a letter.</summary>
    private void Report(WispMessageInfo letter, string userId, string name)
    {
        // The block comes first and on both paths, so it doesn't depend on what becomes of the
        // report.
        _userBlockManager.BlockUser(userId);
        if (_clanReportManager.IsClanChatsReportingEnabled) _clanReportManager.ReportClanMember(letter.MessageId, _errorHandler.Handle);
        else _supportDesk.WriteReport(Describe(letter, userId, name));
    }

    private string Describe(WispMessageInfo letter, string userId, string name) => string.Join(
        Environment.NewLine,
        "Clan Id: " + ClanHome.ToText(_clanManager.ActiveClanID),
        "Clan Name: " + _clanManager.CachedClanData?.Name,
        "User Id: " + userId,
        "User Name: " + name,
        "Message Id: " + letter.MessageId,
        "Message Text: " + ((WispClanChatMessage)letter.Message).message);
}
