/*
 * Builds the window in which a building is upgraded, its looks and sizes only. Register files the
 * window's template under the popup path plus the popup's name, the same name that the popup's
 * data hands to its base. The window starts with two empty scroll lists; when it opens,
 * BuildingUpgradePopup fills them with one Step for each step of the building and one Requirement
 * for each item asked for that isn't score.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Buildings.Upgrade.Popup;

/// <summary>How the window of improvements looks.</summary>
public static class BuildingUpgradeTemplates
{
    private const float RowWidth = 760;
    private const float CardWidth = 264;
    private const float CardHeight = 222;
    /// <summary>
    /// The strip left of each card, where the arrow stands. A step is thus 264 + 52 = 316 wide.
    /// </summary>
    private const float ArrowRoom = 52;

    /// <summary>Of the row, for the star on its first card.</summary>
    private const float Margin = 4;

    /// <summary>So many cards are seen at once, and no arrow that leads out of sight.</summary>
    private const int CardsInSight = 3;

    /// <summary>
    /// The popup looks for BuildingUpgradeBuffItemsContainer on the children of the list by step
    /// number, so it must sit on the outermost object of this template.
    /// </summary>
    public static Template<BuildingUpgradeBuffItemsContainer> Step { get; } = new(nameof(Step), MakeStep);
    public static Template<PartialProgressRequiredItem> Requirement { get; } = new(nameof(Requirement), MakeRequirement);

    public static Template<BuildingUpgradeBuffItem> Buff { get; } = new(nameof(Buff), b =>
    {
        const float size = 124;
        var item = b.New<RectTransform>(nameof(Buff)).Sized(size + 60, size + 40).Object.Add<BuildingUpgradeBuffItem>();
        item.Icon = b.Picture(item, null, size).CenteredAt(Align.MiddleCenter);
        item.Icon.TakesTouches = true;
        item.BubbleButton = item.Icon.Object.Add<VelButton>().Named("BuffButton");
        item.BubblePosRect = b.Group(item, "Head").Sized(0, 0).CenteredAt(Align.UpperCenter, 0, 8).Rect(); // below lie the buttons
        item.AmountText = b.Label(item, TextStyle.Amount.Aligned(Align.MiddleRight).OneLine, "", 160, 44).At(Align.LowerRight, 8, 0);
        return item;
    });

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(BuildingUpgradePopup), b =>
    {
        var popup = b.Popup<BuildingUpgradePopup>(1040, 900).At(Align.MiddleCenter, 0, -24);
        // 3 * 316 - 52 + 2 * 4 = 904: three cards with the two arrows between them, without the
        // strip before the first card.
        popup.BuffContainer = b.ScrollList(
            popup.Body, (CardsInSight * (CardWidth + ArrowRoom)) - ArrowRoom + (2 * Margin), 252, 0, horizontal: true);
        // These are the two margins counted in the width above; change them together.
        popup.BuffContainer.Content.Object.Get<Row>()!.Padding = new(Margin, 0, Margin, 0);
        popup.BuffEnsureVisible = popup.BuffContainer.Object.Add<ScrollRectEnsureVisible>();
        popup.StepArrows = b.ScrollArrows(popup.BuffContainer);
        popup.InfoText = b.Label(popup.Body, TextStyle.Body.Sized(32), "", 900, 42);
        popup.RequiredItemsContainer = b.ScrollList(popup.Body, RowWidth, 324);
        popup.UpgradeButtonController = b.UpgradeButton(popup.Footer, 380);
        popup.BuffBubble = b.InfoBubble(popup, 300); // no wider than its step
        popup.AcceptButton = popup.UpgradeButtonController.UpgradeButton.Named("ImproveBuildingButton");
        return popup;
    });

    private static BuildingUpgradeBuffItemsContainer MakeStep(Builder b)
    {
        var step = b.New<RectTransform>(nameof(Step)).Sized(CardWidth + ArrowRoom, CardHeight + 28).Object
            .Add<BuildingUpgradeBuffItemsContainer>();
        // The popup centers on this rectangle, so the card comes to the middle without its arrow
        // strip counting.
        var card = step.ItemRectTransform = b.Group(step, "Card").Sized(CardWidth, CardHeight).At(Align.LowerRight);
        step.BuffsBg = b.Inset(card, CardWidth, CardHeight).Filling().Object;
        var next = b.ChosenCard(card, CardWidth, CardHeight).Filling();
        b.Glow(next, 100).CenteredAt(Align.MiddleCenter, 0, -10);
        // The glow hangs below this card, so it is shown and hidden along with it.
        step.ActiveBuffBg = next.Object;
        step.BuffRoot = b.Row(card, 0).CenteredAt(Align.MiddleCenter, 0, -14);
        step.StageObj = b.StageStar(card, 80).CenteredAt(Align.LowerLeft, 36, 38); // the bubble stands over the upper edge
        step.TickObj = b.Icon(card, "check", 66).CenteredAt(Align.UpperRight, -36, -36).Object;
        // The card is 28 lower than the step and sits at its bottom, so 14 down is the card's own
        // middle.
        step.Arrow = b.Icon(step, "arrow-right", 44).CenteredAt(Align.MiddleLeft, ArrowRoom / 2, -14).Object;
        return step;
    }

    private static PartialProgressRequiredItem MakeRequirement(Builder b)
    {
        var row = b.PartialRequirement(b.New<RectTransform>(nameof(Requirement)).Sized(RowWidth, 100), RowWidth);
        // The name ends at 108 + 184 = 292, just before the amount at 300.
        row.Parts.Name.Sized(184, 40).At(Align.MiddleLeft, 108, 3);
        row.Parts.AmountText.At(Align.MiddleLeft, 300, 3);
        row.HintBesidePrice = (Align.MiddleLeft, 430);
        return row;
    }
}
