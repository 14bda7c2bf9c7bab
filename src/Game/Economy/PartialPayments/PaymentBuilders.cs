/*
 * Builds the row of one requirement and the button that completes an upgrade, putting the
 * controlling component on the object just made and handing it its parts; a row still needs Init
 * before Refresh, as its requirement is null until then.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Game.Economy.PartialPayments;

/// <summary>Parts of windows in which something is upgraded or restored.</summary>
public static class PaymentBuilders
{
    public static PartialProgressRequiredItem PartialRequirement(this Builder b, Component parent, float width)
    {
        var parts = b.RequirementRow<GemButton>(parent, width);
        parts.UseButton.Face().Label.Write("upgrade.requirement.give");
        // With HintBesidePrice set, refreshing a resource moves the hint button beside the gem
        // button or, while that is hidden, into its place.
        var row = parts.Root.Object.Add<PartialProgressRequiredItem>();
        (row.Parts, row.HintBesidePrice) = (parts, (Align.MiddleRight, AmountBuilders.BesideButton));
        return row;
    }

    public static PartialProgressUpgradeButtonController UpgradeButton(this Builder b, Component parent, float width)
    {
        var button = b.Button<VelButton>(parent, ButtonColor.Green, width);
        var controller = button.Object.Add<PartialProgressUpgradeButtonController>();
        (controller.UpgradeButton, controller.CoinImage, controller.UpgradeUpArrow) =
            (button, b.AddIcon(button, "coin"), b.AddIcon(button, "up"));
        return controller;
    }
}
