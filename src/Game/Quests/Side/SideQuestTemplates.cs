/*
 * Builds the windows of the side quests in code: the list of wishes, a single row of it, and the
 * question before leaving an island. Register has to run before either popup can be made from its
 * template, while rows and dividers come from their own static templates. Each maker lays out the
 * parts and hands them to the component's properties. The question's two empty labels get their
 * texts when that popup starts.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Rewards.Peek;
using BrindleCove.Game.Expeditions.Chart;

namespace BrindleCove.Game.Quests.Side;

public static class SideQuestTemplates
{
    /// <summary>Below them the window has its bar and the chest.</summary>
    internal const int MostWishes = 3;

    /// <summary>
    /// MakePopup sizes the bar with it and AddDivider scales by it, so both must keep using the
    /// same value: a share of 0.5 puts a divider 325 from the left end.
    /// </summary>
    private const float BarWidth = 650;

    public static Template<MapSideQuestItem> Item { get; } = new("MapSideQuestItem", b =>
    {
        var card = b.Slice(null, "list-row", 812, 122).Named("Wish");
        var item = card.Object.Add<MapSideQuestItem>();
        (item.Card, item.Line) = (card, card.Object.Add<Button>());
        b.Glow(card, 62).CenteredAt(Align.MiddleLeft, 82, 0);
        item.Thumbnail = b.Picture(card, null, 94).CenteredAt(Align.MiddleLeft, 82, 2);
        item.Text = b.Label(card, TextStyle.Heading.Sized(31).Aligned(Align.MiddleLeft).OneLine, "", 560, 44).At(Align.UpperLeft, 156, -18);
        item.Bar = b.GoalBar(card, 520, 36).At(Align.LowerLeft, 154, 20);
        item.CompleteIcon = b.Icon(card, "check", 76).CenteredAt(Align.MiddleRight, -68, 0);
        // Shares its spot with the check, so showing both at once would draw one over the other.
        item.SearchIcon = b.Icon(card, "search", 54).CenteredAt(Align.MiddleRight, -68, 0);
        return item;
    });

    private static Template<Image> Divider { get; } = new("Divider", b =>
    {
        var line = b.New<Image>("Divider").Sized(9, 40);
        (line.Color, line.TakesTouches) = (Color.FromHex("#5a2c2e"), false);
        return line;
    });

    public static void Register()
    {
        // The key ends in the class name, the same name that MapSideQuestsRemainsPopupData passes
        // to its base for the other window.
        Templates.Add(PopupTemplateManager.Path + nameof(MapSideQuestsPopup), MakePopup);
        Templates.Add(PopupTemplateManager.Path + nameof(MapSideQuestsRemainsPopup), MakeRemains);
    }

    /// <param name="share">Where it stands on the bar.</param>
    internal static void AddDivider(RectTransform bar, float share) =>
        Divider.Create(bar).CenteredAt(Align.MiddleLeft, BarWidth * share, 0);

    private static MapSideQuestsPopup MakePopup(Builder b)
    {
        var popup = b.Popup<MapSideQuestsPopup>(920, 776, footer: false);
        var window = popup.Frame().Window;
        popup.Island = b.Island(window, 190).CenteredAt(Align.UpperLeft, 42, -40);
        popup.StoryText = b.Label(popup.Body, TextStyle.Hint.Sized(28).OneLine, "", 710, 40).At(Align.UpperCenter, 56, -4);
        popup.QuestArea = b.Column(popup.Body, 14).At(Align.UpperCenter, 0, -58).Rect();
        b.Glow(window, 112).CenteredAt(Align.UpperLeft, 778, -636);
        popup.Bar = b.GoalBar(window, BarWidth, 52).CenteredAt(Align.UpperLeft, 404, -652);
        // Fills the bar, so that a divider placed in here is measured from the bar's own left end.
        popup.Dividers = b.Group(popup.Bar, "Dividers").Filling();
        popup.Chest = b.PeekableReward(window, 148).CenteredAt(Align.UpperLeft, 778, -636);
        return popup;
    }

    private static MapSideQuestsRemainsPopup MakeRemains(Builder b)
    {
        var popup = b.Popup<MapSideQuestsRemainsPopup>(600, 0, "sidequests.leave.title", RibbonColor.Teal);
        b.PerchHen(popup);
        var chest = b.Group(popup.Body, "Chest").Sized(300, 170);
        b.Glow(chest, 100).At(Align.MiddleCenter);
        b.Picture(chest, Pictures.Ui("reward-chest-closed"), 166).At(Align.MiddleCenter);
        popup.OpenText = b.Label(popup.Body, TextStyle.Heading);
        // Takes all open wishes, one to a line, and is written anew whenever one is completed
        // while the window is open.
        popup.WishesText = b.Label(popup.Body, TextStyle.Body.Sized(27), "", 500);
        b.Text(popup.Body, TextStyle.Hint.Sized(27), "sidequests.leave.chest");
        popup.LeaveButton = b.Button(popup.Footer, ButtonColor.Grey, "verb.sailon", 214);
        popup.StayButton = b.Button(popup.Footer, ButtonColor.Green, "verb.stay", 236);
        return popup;
    }
}
