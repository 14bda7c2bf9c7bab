/*
 * Builds two popups in code: the daily gift with its row of day cards, and the welcome after an
 * absence. Register hands both builder methods to Templates under the popup's path and name.
 * MakeDailyGift places small cards made by Day and ends with LastDay, which takes a card from Day
 * too and rebuilds parts of it. MakeComeback sets a crowd behind a lowered window and adds the
 * story reminder and the rewards. Positions are offsets from the named edge or corner, so y is
 * negative going down from the top.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Live.Presents.Popup;

/// <summary>How the gift of the day and the welcome look.</summary>
public static class PresentTemplates
{
    private const float CardWidth = 252;
    private const float CardHeight = 304;
    private const int Columns = 3;

    /// <summary>The welcome leaves room for faces above it.</summary>
    private const float Lower = 170;
    /// <summary>
    /// Scales the whole root of the reward grid, so the gaps between the gifts grow along with
    /// them.
    /// </summary>
    private const float LargerGifts = 1.18f;

    /// <summary>Who looks over the window, from left to right.</summary>
    private static readonly (string Face, float X, float Size)[] Crowd =
        [("tobo-happy", -430, 330), ("maren-happy", -150, 390), ("arlen-happy", 150, 390), ("iris-happy", 430, 380)];

    public static void Register()
    {
        // The key is the path plus the popup's name, so renaming the DailyGiftPopup class changes
        // the key as well.
        Templates.Add(PopupTemplateManager.Path + nameof(DailyGiftPopup), MakeDailyGift);
        Templates.Add(PopupTemplateManager.Path + ComebackManager.PopupName, MakeComeback);
    }

    private static DailyGiftPopup MakeDailyGift(Builder b)
    {
        var popup = b.Popup<DailyGiftPopup>(1280, 800, "dailygift.popup.title", RibbonColor.Gold, footer: false);
        var window = popup.Frame().Window;
        window.AnchoredPosition += new Vector2(110, 0); // beside whoever has baked
        b.AddGreeting(popup);
        var items = new List<DailyGiftPopupItem>();
        // Stops before the last day, which gets its own large card below.
        for (var day = 1; day < DailyGiftManager.TOTAL_DAY_COUNT; day++)
        {
            var item = b.Day(window, day, CardWidth, CardHeight);
            // Days count from 1, columns and rows from 0. Day 5 gives column 4 % 3 = 1 and row 4 /
            // 3 = 1, so x = 50 + 272 = 322 and y = -88 - 328 = -416.
            var (column, row) = ((day - 1) % Columns, (day - 1) / Columns);
            item.Rect().At(Align.UpperLeft, 50 + (column * (CardWidth + 20)), -88 - (row * (CardHeight + 24)));
            items.Add(item);
        }

        // Added last, so that the card of a day stands at index day - 1 in PopupItems.
        items.Add(b.LastDay(window));
        popup.PopupItems = items;
        return popup;
    }

    /// <summary>So many gifts have their place on the card of that day.</summary>
    internal static int RoomOn(int day) => day == DailyGiftManager.TOTAL_DAY_COUNT ? 4 : 1;

    private static void AddGreeting(this Builder b, DailyGiftPopup popup)
    {
        var beside = b.Onlookers(popup);
        var iris = b.Guest(beside, "iris-happy", 500).CenteredAt(Align.LowerLeft, -130, 132);
        var bubble = b.Bubble(beside, 336, 110).CenteredAt(Align.LowerLeft, -115, 466);
        var remark = b.Text(bubble, TextStyle.Body.Sized(28), "dailygift.remark", 290, 84);
        remark.At(Align.MiddleCenter, 0, 2);
        // The hour is the player's local one, read once while the popup is built: from 4:00 to
        // 10:59 the early remark, otherwise that of the day.
        iris.Object.Get<Guest>()!.Says(remark, Time.LocalNow.Hour is >= 4 and < 11 ? "dailygift.remark.early" : "dailygift.remark.day");
    }

    private static DailyGiftPopupItem Day(this Builder b, Component window, int day, float width, float height)
    {
        var card = b.GiftCard(window, width, height);
        // The item sits on the card's ground, so item.Rect() moves the whole card.
        var item = card.Ground.Object.Add<DailyGiftPopupItem>();
        (item.DayNumber, item.Card) = (day, card);
        foreach (var part in (Component[])[card.Gift.Root, card.Glow]) part.CenteredAt(Align.MiddleCenter, 0, 14); // the button lies below
        item.DayText = b.Label(card.Ground, TextStyle.Heading.Sized(28), "", width - 20, 40).At(Align.UpperCenter, 0, -16);
        // Button and clock share one spot. That works because DailyGiftPopupItem shows the button
        // only for Ready and the clock only for Later.
        item.ReadyStateButton = b.Button(card.Ground, ButtonColor.Green, "live.take", width - 42, 78).CenteredAt(Align.LowerCenter, 0, 46);
        item.TextTimer = b.Stay(card.Ground, 178, 42, TimeFormat.On);
        item.TextTimer.Root.CenteredAt(Align.LowerCenter, 0, 46);
        return item;
    }

    /// <summary>A large one, with all that is in the chest.</summary>
    private static DailyGiftPopupItem LastDay(this Builder b, Component window)
    {
        // 632 is as high as two rows of small cards with their gap: 304 + 24 + 304.
        var item = b.Day(window, DailyGiftManager.TOTAL_DAY_COUNT, 356, 632);
        item.Rect().At(Align.UpperRight, -46, -88);
        // Day has already made a plain label. It goes, and the ribbon's label takes its place in
        // DayText, so the item writes the day there without knowing the difference.
        item.DayText.Object.Destroy();
        item.DayText = b.Ribbon(item.Card.Ground, RibbonColor.Gold, "", 420);
        // The label's parent is scaled, not the label, so the ribbon shrinks with its text: 420 *
        // 0.55 = 231 wide.
        item.DayText.Transform.Parent!.LocalScale = new(0.55f);
        item.Rays = b.Sunburst(item.Card.Ground, 340).Rect();
        // Made after the gift and the glow, the rays would otherwise cover them.
        item.Rays.MoveToBack();
        item.Line = b.Divider(item.Card.Ground, 290).Rect();
        // As many places as RoomOn allows. They are made once and stay; the item hides those it
        // doesn't need.
        item.Content = [.. Enumerable.Range(0, RoomOn(DailyGiftManager.TOTAL_DAY_COUNT)).Select(_ => b.CountedGift(item.Card.Ground, 84))];
        return item;
    }

    private static RewardPopup MakeComeback(Builder b)
    {
        var popup = b.Popup<RewardPopup>(1170, 540, ribbon: RibbonColor.Gold);
        var behind = b.Group(popup, "Crowd").Filling();
        behind.MoveToBack();
        b.Sunburst(behind, 1900).CenteredAt(Align.MiddleCenter, 0, 160);
        // Each face is raised by 0.3 of its size and lowered as far as the window: size 390 gives
        // 117 - 170 = -53, size 330 gives 99 - 170 = -71. Larger ones thus stand higher.
        popup.Object.Add<CrowdBehindWindow>().People =
        [
            .. Crowd.Select(one => b.Guest(behind, one.Face, one.Size, standIn: "")
                .CenteredAt(Align.UpperCenter, one.X, (one.Size * 0.3f) - Lower)),
        ];
        popup.Frame().Window.AnchoredPosition -= new Vector2(0, Lower);
        b.Text(popup.Body, TextStyle.Heading.Sized(32), "comeback.popup.text", 900, 44);
        var reminder = popup.Object.Add<StoryReminder>();
        reminder.Text = b.Label(popup.Body, TextStyle.Body.Sized(28), "", 980, 84);
        b.AddRewards(popup, 1060);
        popup.GridItemRoot.LocalScale = new(LargerGifts);
        return popup;
    }
}
