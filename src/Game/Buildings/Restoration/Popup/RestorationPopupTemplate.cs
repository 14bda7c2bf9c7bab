/*
 * Builds the restoration window and the row for one ingredient. Register stores Make under the
 * popup path plus the name of RestorationPopup, the same name that RestorationPopupData hands to
 * its base, so the two have to stay equal. Make creates the parts and puts them into the popup's
 * fields; what they show later is up to the popup.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Economy.PartialPayments;

namespace BrindleCove.Game.Buildings.Restoration.Popup;

/// <summary>A narrow window, so that the building stays in sight beside it.</summary>
public static class RestorationPopupTemplate
{
    private const float Width = 660;
    /// <summary>
    /// Goes into each row twice: as the size of its rect and as the width given to
    /// PartialRequirement.
    /// </summary>
    private const float RowWidth = 560;
    private const float RowHeight = 100;

    /// <summary>One ingredient, on a place of its own in the column.</summary>
    public static Template<PartialProgressRequiredItem> Item { get; } =
        new("Requirement", b => b.PartialRequirement(b.New<RectTransform>("Requirement").Sized(RowWidth, RowHeight), RowWidth));

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(RestorationPopup), Make);

    private static RestorationPopup Make(Builder b)
    {
        var popup = b.Popup<RestorationPopup>(Width, 600);
        popup.TitleText = popup.Frame().Title;
        popup.StageText = b.Label(popup.Body, TextStyle.Hint);
        popup.WayText = b.Text(popup.Body, TextStyle.Hint, "restoration.popup.way").Named("Way").Rect();

        popup.BlueprintArea = b.Inset(popup.Body, 360, 150).RectTransform;
        b.Icon(popup.BlueprintArea, "coin", 90).CenteredAt(Align.MiddleLeft, 90, 0);
        popup.BlueprintCoinAmountText = b.Label(popup.BlueprintArea, TextStyle.Number.Sized(44), "", 180, 60).At(Align.MiddleRight, -30, 0);

        // nameof ties the object's name to the field, so renaming the field renames the button in
        // the scene as well.
        popup.RestoreButton = b.Button<VelButton>(popup.Footer, ButtonColor.Green, 340).Named(nameof(popup.RestoreButton));
        popup.BlueprintBuyButton = b.Button<VelButton>(popup.Footer, ButtonColor.Green, 340).Named(nameof(popup.BlueprintBuyButton));
        popup.CheatGetResButton = b.StaffButton(popup.Frame().Window, "gift").CenteredAt(Align.LowerLeft);
        return popup;
    }
}
