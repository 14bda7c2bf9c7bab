/*
 * Builds the look of the help popups and of a single letter row. Register files one builder for
 * each popup under the popup path and its class name. Each builder lays out the window and stores
 * the parts on the popup, whose OnStart then gives them their behaviour. The letter row is a
 * template of its own, which AnswersPopup creates once for each question. Texts with a key are set
 * here, while labels made with "" are filled by the popups at run time.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Help.Popup;

/// <summary>How help looks. Fenn stands beside its first window.</summary>
public static class HelpTemplates
{
    /// <summary>
    /// The width of a letter card and also of the list that holds the cards, so the two change
    /// together.
    /// </summary>
    private const float LetterWidth = 780;
    private const float FlagWidth = 120;
    private const float FieldWidth = 700;
    private const int LongestLetter = 2000;

    public static Template<LetterRow> Letter { get; } = new("Letter", b =>
    {
        var ground = b.Card(null, LetterWidth, 120).Named("Letter");
        var column = ground.Object.Add<Column>();
        (column.Padding, column.Spacing, column.ChildAlignment) = (new Insets(34, 24, 34, 30), 10, Align.UpperLeft);
        // The card is made 120 high, but this fits its height to the two texts, which may run over
        // many lines.
        ground.Object.Add<ContentFitter>().Vertical = true;
        var row = ground.Object.Add<LetterRow>();
        // The 68 is the padding of 34 on either side. The question also leaves 120 for the flag in
        // the corner, so it is 592 wide, while the answer below the flag has the full 712.
        row.Asked = b.Label(ground, TextStyle.Small.Aligned(Align.UpperLeft), "", LetterWidth - 68 - FlagWidth);
        row.Answered = b.Label(ground, TextStyle.Body.Sized(28).Aligned(Align.UpperLeft), "", LetterWidth - 68);
        // Both texts come from people and are shown as they were typed, so that signs that look
        // like markup are not taken for it.
        row.Asked.Markup = row.Answered.Markup = false;
        var flag = b.Flag(ground, "live.new").Transform.Parent!;
        // The flag is placed by its centre: 60 in from the right puts the edge of a flag 120 wide
        // on the edge of the card.
        flag.CenteredAt(Align.UpperRight, -FlagWidth / 2, -34); // the list would cut off what stands out
        row.NewFlag = flag.Object;
        return row;
    });

    public static void Register()
    {
        // The popups are opened by class name, so the name used here must be the same or the popup
        // finds no template.
        Templates.Add(PopupTemplateManager.Path + nameof(ZendeskSupportPopup), MakeHelp);
        Templates.Add(PopupTemplateManager.Path + nameof(TipsPopup), MakeTips);
        Templates.Add(PopupTemplateManager.Path + nameof(AnswersPopup), b =>
        {
            var popup = b.Page<AnswersPopup>(900, 720, "support.answers", footer: false);
            var list = b.ScrollList(popup.Frame().Window, LetterWidth, 560, 16).At(Align.UpperCenter, 0, -92);
            b.ScrollThumb(list);
            popup.Letters = list;
            // This asks for a moment's patience while the letters are read. The reply then changes
            // the text or hides it.
            popup.Remark = b.Text(popup.Frame().Window, TextStyle.Hint, "label.moment", 640).At(Align.MiddleCenter);
            return popup;
        });
        Templates.Add(PopupTemplateManager.Path + nameof(WriteLetterPopup), MakeWrite);
    }

    private static ZendeskSupportPopup MakeHelp(Builder b)
    {
        var popup = b.Page<ZendeskSupportPopup>(900, 636, "support.title", footer: false);
        var window = popup.Frame().Window;
        popup.Frame().WidenRibbon(by: 170);
        // Fenn and the bubble hang on the onlookers' layer and not on this window, so moving the
        // window leaves them where they are.
        window.AnchoredPosition += new Vector2(110, 0); // beside Fenn
        var beside = b.Onlookers(popup);
        b.Guest(beside, "fenn-happy", 600).CenteredAt(Align.LowerLeft, -260, 62); // the edge of the screen hides where the picture ends
        var bubble = b.Bubble(beside, 344, 116).CenteredAt(Align.LowerLeft, -300, 444);
        b.Text(bubble, TextStyle.Body.Sized(28), "support.remark", 300, 84).At(Align.MiddleCenter, 0, 2);

        // Three cards of 252 and two gaps of 18 make 792, which fits the window of 900.
        var ways = b.Row(window, 18).CenteredAt(Align.UpperCenter, 0, -226);
        popup.InfoAndTipsButton = b.Way(ways, "search", "support.tips");
        popup.MyTicketsButton = b.Way(ways, "mail", "support.answers");
        popup.SendATicketButton = b.Way(ways, "pencil", "support.write");
        // The badge is put on the letters button, so that button must exist first, and hiding it
        // hides the badge too.
        popup.NewCommentText = b.Badge(popup.MyTicketsButton, "", 50);
        popup.NewComment = popup.NewCommentText.Transform.Parent!.Object;

        // With the wider red button this row comes to 212 + 212 + 326 and two gaps of 22, or 794,
        // about as wide as the cards above.
        var pages = b.Row(window, 22).CenteredAt(Align.UpperCenter, 0, -452);
        popup.TermOfUseButton = b.Button(pages, ButtonColor.Wood, "support.terms", 212, 72);
        popup.PrivacyPolicyButton = b.Button(pages, ButtonColor.Wood, "support.privacy", 212, 72);
        popup.DeleteAccountButton = b.Button(pages, ButtonColor.Red, "support.delete", 326, 72);
        popup.VersionText = b.Label(window, TextStyle.Small.OneLine, "", 400, 32).CenteredAt(Align.LowerCenter, 0, 62);
        return popup;
    }

    private static VelButton Way(this Builder b, Component row, string icon, string key)
    {
        var card = b.Card(row, 252, 264);
        b.Glow(card, 84).CenteredAt(Align.MiddleCenter, 0, 28);
        b.Icon(card, icon, 128).CenteredAt(Align.MiddleCenter, 0, 28);
        b.Text(card, TextStyle.Heading.Sized(30).OneLine, key, 230, 42).CenteredAt(Align.LowerCenter, 0, 44);
        // The button is added to the card itself, so the whole card can be pressed and not just
        // its icon or text.
        return card.Object.Add<VelButton>();
    }

    private static TipsPopup MakeTips(Builder b)
    {
        var popup = b.Page<TipsPopup>(760, 560, "support.tips", footer: false);
        var window = popup.Frame().Window;
        popup.TipTitle = b.Label(window, TextStyle.Heading.Sized(38), "", 620, 54).CenteredAt(Align.UpperCenter, 0, -124);
        popup.TipText = b.Label(window, TextStyle.Body, "", 620, 280).CenteredAt(Align.MiddleCenter, 0, -22);
        popup.PageText = b.Label(window, TextStyle.Small.OneLine, "", 120, 32).CenteredAt(Align.LowerCenter, 0, 58);
        var pager = b.Pager(window).HearKeys();
        (popup.NextButton, popup.PreviousButton) = (pager.Next, pager.Previous);
        return popup;
    }

    private static WriteLetterPopup MakeWrite(Builder b)
    {
        var popup = b.Page<WriteLetterPopup>(820, 0, "support.write", RibbonColor.Teal);
        // The field is given LongestLetter as its limit, as Send in the popup checks only for an
        // empty text.
        popup.Field = b.LetterField(popup.Body, FieldWidth, 250, "support.write.field", LongestLetter);
        // The key is only a first value: the popup hides the remark in OnStart, and Say sets the
        // right key before it is seen.
        popup.Remark = b.Text(popup.Body, TextStyle.Heading.Sized(28), "support.write.empty", FieldWidth);
        b.Text(popup.Body, TextStyle.Small, "support.write.honest", FieldWidth)
            .Object.Add<HonestText>().SharedKey = "support.write.shared";
        b.Text(popup.Body, TextStyle.Small, "support.write.honest.answer", FieldWidth)
            .Object.Add<HonestText>().SharedKey = "support.write.back";
        // Hidden by the popup at first, and shown only when the backend says that it is shared.
        popup.Number = b.Text(popup.Body, TextStyle.Small, "support.write.number", FieldWidth);
        b.Text(popup.Body, TextStyle.Small, "support.write.along", FieldWidth);
        popup.OwnNumber = PlayerNumber.AddTo(b, popup.Body, FieldWidth);
        popup.SendButton = b.Button(popup.Footer, ButtonColor.Green, "support.write.send", 280);
        return popup;
    }
}
