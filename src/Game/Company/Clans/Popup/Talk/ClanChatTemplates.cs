/*
 * Builds the chat tab and a template for each kind of chat line. MakeTab puts together the energy
 * card, the filter, the list and the input, and each method hands the parts it makes to the
 * properties of the component that will use them, so a part left out here is a null there. Sizes
 * given to bubbles are only a start: ClanChatItem sets them anew for each line from what the
 * list's ruler has measured, which is why ruler and bubble share style and constants.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Shared;
using BrindleCove.Game.Company.Profile;

namespace BrindleCove.Game.Company.Clans.Popup.Talk;

/// <summary>How the chat looks.</summary>
public static class ClanChatTemplates
{
    /// <summary>
    /// ClanChatList also takes this as the distance from the newest line within which the player
    /// still counts as being at the end, so a change here moves that limit too.
    /// </summary>
    internal const float RowHeight = 104;
    private const float ListHeight = 672;
    private const float RowWidth = 1054;
    private const float FaceSize = 82;
    private const float BubbleX = 112;
    /// <summary>
    /// The ruler's width, to which the list cuts what it measures. Words this wide make a bubble of
    /// 780 + 4 + 2 * 26 = 836, which starts at 112 and ends at 948 of the row's 1054.
    /// </summary>
    private const float WidestText = 780;
    private const float TextX = 116;
    private const float TextWidth = 540;
    /// <summary>
    /// Both bars start at 134. The short one ends at 700 and leaves 354 units of the row free for
    /// the deed, the long one ends at 1014.
    /// </summary>
    private const float ShortBar = 566;
    private const float LongBar = 880;
    private const int LongestMessage = 200;

    private static readonly Color Own = Color.FromHex("#ffeaa6");
    /// <summary>
    /// Shared by the ruler and the message in the bubble; with different styles the measured size
    /// would no longer fit the words shown.
    /// </summary>
    private static readonly TextStyle Words = TextStyle.Heading.Sized(29).Aligned(Align.UpperLeft);
    private static readonly TextStyle Who = TextStyle.Heading.Sized(25).Colored(Ink.Hint).Aligned(Align.MiddleLeft).OneLine;
    private static readonly TextStyle When = TextStyle.Small.Sized(22).Colored(Ink.Faint).Aligned(Align.MiddleLeft).OneLine;
    private static readonly TextStyle Headline = TextStyle.Heading.Sized(27).Aligned(Align.MiddleLeft).OneLine;

    public static Template<ClanChatTab> Tab { get; } = new(nameof(ClanChatTab), MakeTab);

    /// <summary>In the order of <see cref="ChatLineKind"/>.</summary>
    public static IReadOnlyList<ITemplate> Rows { get; } =
    [
        new Template<ClanChatItem>(nameof(ClanChatItem), b => CreateMessage(b, isOwn: false)),
        new Template<ClanChatItem>("OwnChatItem", b => CreateMessage(b, isOwn: true)),
        new Template<ClanChatNoticeItem>(nameof(ClanChatNoticeItem), CreateNotice),
        new Template<ClanChatBanItem>(nameof(ClanChatBanItem), CreateBanMessage),
        new Template<ClanChatHelpItem>(nameof(ClanChatHelpItem), CreateCounter),
        new Template<ClanChatHelpReceiveItem>(nameof(ClanChatHelpReceiveItem), CreateInboxMessage),
        new Template<ClanChatRewardActionItem>(nameof(ClanChatRewardActionItem), CreateRewardMessage),
        new Template<ClanChatSelfRewardableActionItem>(nameof(ClanChatSelfRewardableActionItem), CreateSelfRewardMessage),
    ];

    private static ClanChatTab MakeTab(Builder b)
    {
        var tab = b.New<ClanChatTab>(nameof(ClanChatTab)).Filling();
        tab.EnergyCard = b.EnergyCard(tab);
        var filter = b.ColumnCard(tab, 78, -552);
        b.Text(filter, TextStyle.Heading.Sized(26).Aligned(Align.MiddleLeft), "clan.chat.filter", 210, 62).At(Align.MiddleLeft, 22, 2);
        tab.RequestFilterToggle = b.Toggle(filter).At(Align.MiddleRight, -18, 2).Named("RequestFilterToggle");
        tab.List = b.ChatList(tab);
        b.Input(tab);
        return tab;
    }

    private static ClanEnergyCard EnergyCard(this Builder b, Component tab)
    {
        var ground = b.ColumnCard(tab, 364);
        var card = ground.Object.Add<ClanEnergyCard>();
        b.Glow(card, 116).CenteredAt(Align.UpperCenter, 0, -98);
        b.Icon(card, "energy", 148).CenteredAt(Align.UpperCenter, -4, -98);
        card.Amount = b.Label(card, TextStyle.Amount.Sized(46).OneLine, "", 130, 56).CenteredAt(Align.UpperCenter, 84, -146);
        card.Hint = b.Text(card, TextStyle.Hint.Sized(25), "clan.chat.hint", 326, 64).CenteredAt(Align.UpperCenter, 0, -220).Object;
        card.Hint.Add<HelpNumbersText>();
        card.RequestTimer = b.Clock(card, 270, 54);
        // Takes the very place of the hint above, so the two overlap if both are shown.
        card.RequestTimer.Root.CenteredAt(Align.UpperCenter, 0, -220);
        card.RequestButton = b.Button(card, ButtonColor.Green, "clan.chat.ask", 306, 82).CenteredAt(Align.LowerCenter, 0, 62)
            .Named("RequestButton");
        // The card keeps the parent of what Badge returns, so that switching it takes the mark and
        // what surrounds it together.
        card.RequestEnergyNotifIcon = b.Badge(card.RequestButton, "!", 42).Transform.Parent!.Object;
        card.RequestEnergyNotifIcon.SetActive(false);
        return card;
    }

    private static ClanChatList ChatList(this Builder b, Component tab)
    {
        var ground = b.Inset(tab, ClanHomeTemplates.RoomWidth, ListHeight)
            .At(Align.UpperLeft, ClanHomeTemplates.RoomX, ClanHomeTemplates.RoomY);
        var list = ground.Object.Add<ClanChatList>();
        var inner = b.Group(ground, "Lines").Sized(ClanHomeTemplates.RoomWidth - 8, ListHeight - 12).At(Align.MiddleCenter);
        // Sits on the inner group and not on the ground, because Fill sets it to 0 while the
        // loading sign, a child of the ground, must stay visible.
        list.Fade = inner.Object.Add<CanvasGroup>();
        // The row height is only what a cell starts with; the list asks LengthOf, set in OnCreate,
        // for the height of each line.
        list.ChatScroll = b.VirtualList<ChatLine, ClanChatList>(
            inner, ClanHomeTemplates.RoomWidth - 8, ListHeight - 12, builder =>
                builder.New<ChatCell>("Line").Sized(RowWidth, RowHeight), 13).At(Align.MiddleCenter);
        // The top inset is only a start, since PushDown works it out for what is shown, never
        // below the bottom one. A single line of 104 in a view of 660 gets 660 - 16 - 104 = 540
        // and so stands at the lower end.
        list.ChatScroll.Padding = new Insets(0, 16, 0, 16);
        // The whole tab rather than the list's ground, so a menu beside a row may reach past the
        // edge of the list.
        list.Window = tab.Rect();

        // Never seen: it tells how large words will be.
        list.Ruler = b.Written(ground, Words, WidestText, 40);
        // The font must not shrink to fit, neither here nor in the bubble's message, or measured
        // and shown sizes would differ.
        list.Ruler.FitFontSize = null;
        // It isn't drawn, yet Measure still sets its text and reads its preferred size.
        list.Ruler.Enabled = false;

        var empty = b.Group(ground, "Empty").Sized(700, 120).CenteredAt(Align.MiddleCenter);
        b.Picture(empty, Pictures.Ui("perched-hen"), 104).CenteredAt(Align.MiddleLeft, 90, 0);
        // Only the first text: Arrange sets the key again whenever nothing is shown, depending on
        // the request filter.
        list.NoMessageText = b.Text(empty, TextStyle.Hint.Aligned(Align.MiddleLeft), "clan.chat.empty", 500, 44)
            .At(Align.MiddleLeft, 170, 0);
        list.NoMessageArea = empty.Object;
        // Hidden at first, as a list that isn't filled yet may still turn out to have lines;
        // Arrange decides once it is.
        empty.Object.SetActive(false);
        list.Loading = b.Waiting(ground);
        return list;
    }

    private static void Input(this Builder b, ClanChatTab tab)
    {
        tab.MessageField = b.InputField(tab, 986, "clan.chat.placeholder", LongestMessage).At(Align.LowerLeft, ClanHomeTemplates.RoomX, 58)
            .Named("MessageField");
        tab.MessageField.PlaceholderLabel!.Object.Add<HonestText>().SharedKey = "company.shared.chat";
        tab.SendMessageButton = b.PictureButton<VelButton>(tab, Pictures.Icon("send"), 84).CenteredAt(Align.LowerLeft, 1504, 94)
            .Named("SendButton");

        // Covers the place of the message field, at the same corner and offset.
        // CheckMessageBlocking shows one and hides the other.
        var blocked = b.Slice(tab, "input-field", ClanHomeTemplates.RoomWidth, 70).At(Align.LowerLeft, ClanHomeTemplates.RoomX, 58)
            .Named("ChatBlocked");
        b.Text(blocked, TextStyle.Hint.Sized(28).Aligned(Align.MiddleLeft), "clan.chatblocked", 640, 44).At(Align.MiddleLeft, 28, 1);
        tab.ChatBlockedCountdown = b.Clock(blocked, 270, 54);
        tab.ChatBlockedCountdown.Root.At(Align.MiddleRight, -92, 1);
        tab.ChatBlockedInfoButton = b.PictureButton<VelButton>(blocked, Pictures.Icon("info"), 54).CenteredAt(Align.MiddleRight, -46, 1);
        tab.ChatBlocked = blocked.Object;
        blocked.Object.SetActive(false);
    }

    private static ClanChatItem CreateMessage(Builder b, bool isOwn)
    {
        var row = b.Row<ClanChatItem>();
        // Own lines are the mirror image of the others: the same distances, but from the right
        // edge and with the sign turned.
        row.Avatar = b.Face(row, FaceSize).CenteredAt(isOwn ? Align.UpperRight : Align.UpperLeft, isOwn ? -48 : 48, -45);
        // Pinned on the side of the face, so it grows away from it when OnAgeChanged sets the real
        // width.
        row.BgImage = b.Slice(row, "bubble", 300, 90, 0.7f).At(isOwn ? Align.UpperRight : Align.UpperLeft, isOwn ? -BubbleX : BubbleX, 0);
        var tail = b.Tail(row.BgImage, isOwn ? Align.MiddleRight : Align.MiddleLeft, 0);
        // Tail and face are both centred 45 below the top of the row, so the tail points at the
        // face however tall the bubble gets.
        tail.CenteredAt(isOwn ? Align.UpperRight : Align.UpperLeft, isOwn ? 10 : -10, -45);
        // Without a button the player's own words open no menu, so nobody is offered to silence or
        // report themselves.
        if (isOwn) row.BgImage.Color = tail.Color = Own;
        else row.Button = row.BgImage.Object.Add<VelButton>();
        row.Name = b.Written(row.BgImage, Who, 100, 32).At(Align.UpperLeft, ClanChatItem.Padding, -11);
        // 140 is padding 26, name 100 and gap 14; OnAgeChanged works it out again from the width
        // of the real name.
        row.Time = b.Label(row.BgImage, When, "", 100, 32).At(Align.UpperLeft, 140, -11);
        row.Message = b.Written(row.BgImage, Words, 200, 40).At(Align.UpperLeft, ClanChatItem.Padding, -ClanChatItem.TextTop);
        row.Message.FitFontSize = null;
        return row;
    }

    private static ClanChatNoticeItem CreateNotice(Builder b)
    {
        var row = b.Row<ClanChatNoticeItem>();
        (row.Avatar, row.Message) = b.SmallLine(row);
        return row;
    }

    private static ClanChatBanItem CreateBanMessage(Builder b)
    {
        var row = b.Row<ClanChatBanItem>();
        (row.Avatar, row.Message) = b.SmallLine(row);
        return row;
    }

    private static (Avatar Avatar, Label Message) SmallLine(this Builder b, Component row)
    {
        var line = b.Row(row, 12).CenteredAt(Align.MiddleCenter);
        // The line is as wide as its parts, which keeps face and text centred together whatever
        // the length of the text.
        line.SizesWidth = true;
        return (b.Face(line, 46).KeepingWidth(46), b.Written(line, TextStyle.Hint.Sized(25).OneLine, 100, 40));
    }

    private static ClanChatHelpItem CreateCounter(Builder b)
    {
        var row = b.Row<ClanChatHelpItem>();
        row.BgImage = b.PersonRow(row, RowWidth, RowHeight).Filling();
        row.Avatar = b.Face(row, 78).CenteredAt(Align.MiddleLeft, 58, 3);
        row.Name = b.Written(row, Headline, TextWidth, 38).At(Align.UpperLeft, TextX, -12);
        row.Slider = b.RequestBar(row, ShortBar);
        // Lies over the short bar and differs from it only in length, so the row has to show one
        // at a time.
        row.LongSlider = b.RequestBar(row, LongBar);
        row.Deed = b.RowDeed(row);
        return row;
    }

    private static TaskItemSlider RequestBar(this Builder b, Component row, float width)
    {
        // Starts 18 further right than the name because of the icon: 54 wide and centred 6 left of
        // the bar, it reaches out to 134 - 6 - 27 = 101, just clear of the face, which ends at 58
        // + 39 = 97.
        var bar = b.GoalBar(row, width, 34).At(Align.UpperLeft, TextX + 18, -52);
        b.Icon(bar, "energy", 54).CenteredAt(Align.MiddleLeft, -6, 1);
        var slider = bar.Object.Add<TaskItemSlider>();
        slider.Bar = bar;
        return slider;
    }

    private static ClanChatRewardActionItem CreateRewardMessage(Builder b)
    {
        var row = b.Row<ClanChatRewardActionItem>();
        b.PersonRow(row, RowWidth, RowHeight).Filling();
        row.Avatar = b.Face(row, 78).CenteredAt(Align.MiddleLeft, 58, 3);
        row.Name = b.Written(row, Headline, TextWidth, 38).At(Align.UpperLeft, TextX, -12);
        row.Message = b.Label(row, TextStyle.Hint.Sized(25).Aligned(Align.MiddleLeft).OneLine, "", TextWidth, 36)
            .At(Align.UpperLeft, TextX, -50);
        row.Deed = b.RowDeed(row);
        return row;
    }

    private static ClanChatSelfRewardableActionItem CreateSelfRewardMessage(Builder b)
    {
        var row = b.Row<ClanChatSelfRewardableActionItem>();
        b.PersonRow(row, RowWidth, RowHeight, isOwn: true).Filling();
        row.Avatar = b.Face(row, 78).CenteredAt(Align.MiddleRight, -58, 3);
        row.Message = b.Label(row, Headline, "", 660, 40).At(Align.MiddleLeft, 32, 2);
        // Ends 120 from the right edge, clear of the face, which reaches 58 + 39 = 97 in from
        // there.
        row.Time = b.Label(row, When.Aligned(Align.MiddleRight), "", 200, 34).At(Align.MiddleRight, -120, 2);
        return row;
    }

    private static ClanChatHelpReceiveItem CreateInboxMessage(Builder b)
    {
        var row = b.Row<ClanChatHelpReceiveItem>();
        b.PersonRow(row, RowWidth, RowHeight).Filling();
        row.Avatar = b.Face(row, 78).CenteredAt(Align.MiddleLeft, 58, 3);
        row.Message = b.Written(row, Headline, 600, 40).At(Align.MiddleLeft, TextX, 2);
        // Ends 110 from the right edge to leave room for the heart, which reaches 56 + 27 = 83 in.
        row.Time = b.Label(row, When.Aligned(Align.MiddleRight), "", 200, 34).At(Align.MiddleRight, -110, 2);
        b.Icon(row, "heart", 54).CenteredAt(Align.MiddleRight, -56, 3);
        return row;
    }

    /// <summary>
    /// The object is named after its component, so both kinds of bubble get the same name here;
    /// only their templates' names tell them apart.
    /// </summary>
    private static T Row<T>(this Builder b) where T : ChatRow => b.New<T>(typeof(T).Name).Sized(RowWidth, RowHeight).Filling();
}
