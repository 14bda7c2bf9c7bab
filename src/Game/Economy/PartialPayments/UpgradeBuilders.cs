/*
 * Builds two kinds of popup: Upgrade makes the one that asks for payment, News and NewsParts the
 * one that tells of a gain. Upgrade leaves both capacity labels empty and builds no rows; it hands
 * over only the column and the template for them. News comes first, since NewsParts adds to the
 * popup that it returns.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>How the windows look in which something grows.</summary>
public static class UpgradeBuilders
{
    public const float Width = 760;
    private const float RowWidth = 640;

    /// <summary>
    /// Static, so each popup that Upgrade builds gets the same template.
    /// </summary>
    private static readonly Template<PartialProgressRequiredItem> Requirement = new(nameof(PartialProgressRequiredItem), b =>
        b.PartialRequirement(b.New<RectTransform>(nameof(PartialProgressRequiredItem)).Sized(RowWidth, 100), RowWidth));

    /// <summary>From how much to how much, and for what.</summary>
    public static T Upgrade<T>(this Builder b, string title, string icon) where T : CapacityUpgradePopup
    {
        var popup = b.Popup<T>(Width, 0, title, RibbonColor.Teal);
        var growth = b.Inset(popup.Body, RowWidth, 140);
        // Centres are chosen so that nothing touches: icon from -242 to -138, current capacity
        // -129 to 1, arrow 14 to 78, next capacity 89 to 239. Widening one means moving its
        // neighbours.
        b.Icon(growth, icon, 104).CenteredAt(Align.MiddleCenter, -190, 0);
        popup.CurrentCapacityText = b.Label(growth, TextStyle.Heading.Sized(44), "", 130, 60).CenteredAt(Align.MiddleCenter, -64, 0);
        b.Icon(growth, "arrow-right", 64).CenteredAt(Align.MiddleCenter, 46, 0);
        popup.NextCapacityText = b.Label(growth, TextStyle.Heading.Sized(52).Colored(Ink.Enough), "", 150, 66)
            .CenteredAt(Align.MiddleCenter, 164, 0);
        popup.RequirementItemRoot = b.Column(popup.Body, 10).RectTransform;
        popup.RequirementItemTemplate = Requirement;
        popup.UpgradeButton = b.UpgradeButton(popup.Footer, 420);
        // This is the button inside the controller, so a click set through SetButtonClick lands on
        // it too.
        popup.AcceptButton = popup.UpgradeButton.UpgradeButton;
        return popup;
    }

    /// <summary>Something holds more now.</summary>
    public static T News<T>(this Builder b, string title, string icon) where T : BasePopup
    {
        var popup = b.Popup<T>(Width, 0, title, RibbonColor.Gold);
        // Moved behind its siblings, or the rays would cover them.
        b.Sunburst(popup, 1300).CenteredAt(Align.MiddleCenter).Transform.MoveToBack();
        popup.Frame().CloseButton.Object.SetActive(false);
        b.Icon(popup.Body, icon, 160);
        return popup;
    }

    /// <summary>What stands below its picture.</summary>
    public static (LocalizedLabelUI Info, VelButton Great, ParticleEmitter Confetti) NewsParts(this Builder b, BasePopup popup)
    {
        var great = b.Button(popup.Footer, ButtonColor.Green, "ui.popup.upgrade.great");
        popup.AcceptButton = great;
        return (b.Text(popup.Body, TextStyle.Heading, ""), great, b.ConfettiShower(popup));
    }
}
