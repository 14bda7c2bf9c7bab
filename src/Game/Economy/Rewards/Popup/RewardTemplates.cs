/*
 * Builds the reward windows and the cards in them. Register files one builder function per window
 * under the popup path. Each builder starts from GlowingWindow, lays out its own body and gets its
 * button and confetti from AddClaim, which MakeRewardPopup reaches through AddRewards. They fill
 * the properties that RewardPopup and RewardWindow declare without a real value, so a part left
 * out here shows only as a null when a window starts. Cards are made empty by NewCard, and
 * RewardUIElement.Init gives them their content.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Economy.Rewards.Popup;

/// <summary>How windows with rewards look.</summary>
public static class RewardTemplates
{
    private const float CardWidth = 146;
    internal const float CardHeight = 164;
    private const float LargeCard = 1.6f;
    private const float RoomWidth = 800;

    /// <summary>Gifts come often: rays all over the screen are for greater days.</summary>
    private const float GlowRadius = 760;

    public static Template<RewardUIElement> Element { get; } = NewCard(nameof(RewardUIElement), CardWidth, CardHeight);

    /// <summary>For a gift that comes alone.</summary>
    public static Template<RewardUIElement> LargeElement { get; } = NewCard(nameof(RewardUIElement), LargeSize.X, LargeSize.Y);
    /// <summary>
    /// Worked out from constants on each read, so LargeElement can use it during static
    /// initialization: 146 by 164 becomes 233.6 by 262.4. RewardPopup gives its grid cells the same
    /// size, so card and cell agree.
    /// </summary>
    public static Vector2 LargeSize => LargeCard * new Vector2(CardWidth, CardHeight);

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(RewardPopup), MakeRewardPopup);
        Templates.Add(PopupTemplateManager.Path + nameof(AnimatedRewardPopup), MakeAnimatedRewardPopup);
    }

    /// <summary>A card of that size, for a gift.</summary>
    public static Template<RewardUIElement> NewCard(string name, float width, float height) => new(name, b =>
    {
        var element = b.New<RewardUIElement>(name).Sized(width, height);
        // RewardUIElement.Init writes the icon and the amount into these parts, so they must be
        // set here; no icon and an empty text do until then.
        element.Parts = b.RewardItem(element, null, "", width, height);
        return element;
    });

    private static RewardPopup MakeRewardPopup(Builder b)
    {
        var popup = b.GlowingWindow<RewardPopup>();
        // RewardPopup.Refresh turns to the large card only if this label exists and there is
        // exactly one promise.
        popup.InfoText = b.Text(popup.Body, TextStyle.Heading, "ui.popup.reward.info");
        b.AddRewards(popup, RoomWidth);
        return popup;
    }

    private static T GlowingWindow<T>(this Builder b) where T : BasePopup
    {
        var popup = b.Popup<T>(920, 0, ribbon: RibbonColor.Gold);
        b.Glow(popup, GlowRadius).CenteredAt(Align.MiddleCenter, 0, 60).Transform.MoveToBack();
        return popup;
    }

    /// <summary>The title, the cards of the gifts, and <see cref="AddClaim"/>.</summary>
    public static void AddRewards(this Builder b, RewardPopup popup, float width)
    {
        popup.TitleText = popup.Frame().Title.Object.Add<LocalizedLabelUI>();
        popup.GridItemRoot = b.RewardRows(popup.Body);
        // Both places for cards are built, and RewardPopup.Refresh shows one of them: the grid for
        // up to ten promises, two rows of five, and this list from eleven on.
        popup.ScrollArea = b.ScrollList(popup.Body, width, CardHeight + 10, 15, horizontal: true);
        popup.Arrows = b.ScrollArrows(popup.ScrollArea);
        popup.RewardUIElementTemplate = Element;
        b.AddClaim(popup);
    }

    /// <summary>The button that takes the gifts, in the place of the cross, and confetti.</summary>
    public static void AddClaim<TData>(this Builder b, RewardWindow<TData> popup) where TData : BasePopupData
    {
        popup.Frame().CloseButton.Object.SetActive(false);
        // RewardWindow.OnStart adds its click handler to ClaimButton, so the button must be set
        // before the window starts.
        popup.AcceptButton = popup.ClaimButton = b.Button(popup.Footer, ButtonColor.Green, "ui.popup.reward.claim", 320);
        popup.Confetti = b.ConfettiShower(popup);
        popup.Confetti.CenteredAt(Align.UpperCenter, 0, -40);
    }

    public static RectTransform RewardRows(this Builder b, Component parent, int columns = 5)
    {
        var grid = b.Grid(parent, columns, CardWidth, CardHeight, 15);
        (grid.ChildAlignment, grid.CentersLastRow) = (Align.MiddleCenter, true);
        return grid.RectTransform;
    }

    private static AnimatedRewardPopup MakeAnimatedRewardPopup(Builder b)
    {
        var popup = b.GlowingWindow<AnimatedRewardPopup>();
        popup.TitleText = popup.Frame().Title.Object.Add<LocalizedLabelUI>();
        var place = b.Group(popup.Body, "ChestPlace").Sized(RoomWidth, 190);
        popup.ChestEndTransform = b.Group(place, "ChestEnd").Sized(190, 190).At(Align.MiddleCenter);
        popup.ChestText = b.Label(popup.Body, TextStyle.Heading, "", RoomWidth);
        popup.RewardPopupItemRoot = b.RewardRows(popup.Body);
        popup.EndIdleText = b.Text(popup.Body, TextStyle.Heading, "");
        popup.RewardUIElementTemplate = Element;

        // It flies over the window, from wherever the rewards come.
        popup.Chest = b.New<Canvas>("Chest", popup.Transform).Sized(190, 190).Object.Add<Image>();
        (popup.Chest.KeepsAspect, popup.Chest.TakesTouches) = (true, false);
        b.AddClaim(popup);
        // Has to come after AddClaim, which creates the confetti and places it at the upper edge.
        popup.Confetti.CenteredAt(Align.MiddleCenter, 0, 120);
        return popup;
    }
}
