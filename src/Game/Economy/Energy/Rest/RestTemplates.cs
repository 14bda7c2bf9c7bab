/*
 * Builds the rest window with a fixed number of empty rows, which RestPopup fills or hides when it
 * starts.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Energy.Rest;

public static class RestTemplates
{
    /// <summary>
    /// RestPopup takes no more ways than there are rows, so if five are found, the last is left
    /// out.
    /// </summary>
    private const int MostWays = 4;
    private const float RowWidth = 640;
    private const float RowHeight = 104;

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(RestPopup), b =>
    {
        var popup = b.Popup<RestPopup>(740, 0, "rest.title", RibbonColor.Teal);
        popup.GrowthText = b.Text(popup.Body, TextStyle.Hint, "", RowWidth);
        popup.Rows = [.. Enumerable.Range(0, MostWays).Select(_ => b.Way(popup.Body))];
        popup.ShopButton = b.Button(popup.Footer, ButtonColor.Grey, "rest.shop", 170, 72);
        // One button in two roles: RestPopup adds its click handler through RestButton.
        popup.AcceptButton = popup.RestButton = b.Button(popup.Footer, ButtonColor.Green, "rest.button", 300);
        return popup;
    });

    /// <summary>
    /// Picture and text stay empty here, as they depend on the way shown. The whole ground takes
    /// touches because the button sits on it.
    /// </summary>
    private static RestRow Way(this Builder b, Component parent)
    {
        var ground = b.Slice(parent, "list-row", RowWidth, RowHeight).Named("Way");
        ground.TakesTouches = true;
        var icon = b.Picture(ground, null, 76).CenteredAt(Align.MiddleLeft, 66, 2);
        var text = b.Text(ground, TextStyle.Heading.Sized(28).Colored(Ink.OnWood).Aligned(Align.MiddleLeft), "", 430, 80)
            .At(Align.MiddleLeft, 122, 2);
        b.Icon(ground, "arrow-right", 48).CenteredAt(Align.MiddleRight, -46, 2);
        return new(ground.Object.Add<VelButton>(), icon, text);
    }
}
