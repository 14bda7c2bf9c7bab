/*
 * Fills the card of one day and switches it between its three looks. SetInsideValues writes the
 * day, pictures and amounts, while the Activate methods all go through Show(GiftLook, bool), which
 * dresses the GiftCard and decides on button and clock. Content steers both paths: when it is
 * empty the card shows its single gift in the middle, otherwise a chest with a grid below. The
 * label, card, button and clock start as null, so they must be assigned before any of these
 * methods is called.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Live.Presents.Popup;

/// <summary>The card of one day.</summary>
public sealed class DailyGiftPopupItem : Component
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    public int DayNumber { get; set; } // all of these are set by the template
    public Label DayText { get; set; } = null!;
    public GiftCard Card { get; set; } = null!;
    public VelButton ReadyStateButton { get; set; } = null!;
    public ClockParts TextTimer { get; set; } = null!;

    /// <summary>For a day of several gifts: one by one below the chest.</summary>
    public IReadOnlyList<AmountParts> Content { get; set; } = [];

    public RectTransform? Rays { get; set; }
    public RectTransform? Line { get; set; }

    public void SetInsideValues(IReadOnlyList<ExchangeData> rewards)
    {
        DayText.Text = _localizationManager.GetLocalizedString("dailygift.popup.day", "DayNumber",
            DayNumber.ToString(CultureInfo.InvariantCulture));
        // The gift shows itself only if the card has no places below and there is exactly one
        // reward. With four places even a single reward lies under the chest, and its amount
        // stands in the grid.
        if (Content.Count == 0 && rewards is [var only]) Show(Card.Gift, only);
        else (Card.Gift.Icon.Sprite, Card.Gift.Text.Text) = (Pictures.Icon("gift-chest"), "");
        for (var i = 0; i < Content.Count; i++)
        {
            // Places without a reward are hidden: with four places and three rewards, i = 3 goes
            // dark. The loop ends at Content.Count, so that is the number of rewards a card can
            // show.
            Content[i].Root.Object.SetActive(i < rewards.Count);
            if (i < rewards.Count) Show(Content[i], rewards[i]);
        }
    }

    public void ActivateClaimedState() => Show(GiftLook.Taken);
    public void ActivateReadyState() => Show(GiftLook.Ready);

    /// <param name="seconds">Until its day; none: it needn't say so.</param>
    public void ActivateNotReadyState(float? seconds)
    {
        // Zero seconds still shows the clock; only null leaves it out.
        Show(GiftLook.Later, hasClock: seconds != null);
        if (seconds is { } left) TextTimer.Count(left);
    }

    private void Show(GiftLook look, bool hasClock = false)
    {
        var hasButton = look == GiftLook.Ready;
        Card.Show(look);
        // Has to follow Card.Show, which turns the amount text on for every look but Taken;
        // Arrange turns it off again, as a chest has no amount.
        if (Content.Count > 0) Arrange(isFootTaken: hasButton || hasClock);
        ReadyStateButton.Object.SetActive(hasButton);
        TextTimer.Root.Object.SetActive(hasClock);
    }

    /// <summary>The chest and what is in it, down to the button or the clock, or else to the end of the card.</summary>
    private void Arrange(bool isFootTaken)
    {
        // Heights from the upper edge. Without button or clock everything moves down and the rows
        // spread from 94 to 109.
        var (chest, line, gifts, step) = isFootTaken ? (-186, -324, -388, 94) : (-218, -388, -459, 109);
        Card.Gift.Text.Object.SetActive(false);
        foreach (var part in (RectTransform?[])[Card.Gift.Root, Card.Glow.RectTransform, Rays])
            part?.CenteredAt(Align.UpperCenter, 0, chest);
        Line?.CenteredAt(Align.UpperCenter, 0, line);
        // Two columns, filled row by row: with the foot taken, i = 3 lands at x = 72 and y = -388
        // - 94 = -482.
        for (var i = 0; i < Content.Count; i++)
            Content[i].Root.CenteredAt(Align.UpperCenter, i % 2 == 0 ? -72 : 72, gifts - (i / 2 * step));
    }

    private void Show(AmountParts parts, ExchangeData reward)
    {
        _inventoryInfoProvider.SetNamedIcon(parts.Icon, reward);
        parts.Text.Text = _tweenManager.GetTweenAmountText(reward);
    }
}
