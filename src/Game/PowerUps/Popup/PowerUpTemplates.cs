/*
 * Builds the two dynamite popups: the overlay for choosing where to blast, and the shop. Register
 * stores a builder function for each under the popup's class name, so renaming a class changes its
 * path too. The functions hand the finished parts to the popup's properties, which its own code
 * then relies on.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.PowerUps.Popup;

public static class PowerUpTemplates
{
    private const float HintHeight = 88;
    private const float HintWidth = 590;

    private static readonly TextStyle HintStyle = TextStyle.On(Ink.OnCounter, 30).OneLine;

    public static IReadOnlyList<Template<PowerUpShopItem>> Packs { get; } = PowerUpPacks.Templates<PowerUpShopItem>("dynamite-small");

    public static void Register()
    {
        Templates.Add(PopupTemplateManager.Path + nameof(PowerUpPopup), MakeSearch);
        Templates.Add(PopupTemplateManager.Path + nameof(PowerUpShopPopup), b =>
        {
            var popup = b.Popup<PowerUpShopPopup>(600, 536, "dynamite.title", footer: false);
            b.Text(popup.Body, TextStyle.Hint.Sized(28), "dynamite.shop", 500, 40);
            popup.ItemRoot = PowerUpPacks.AddRow(b, popup.Body);
            return popup;
        });
    }

    private static PowerUpPopup MakeSearch(Builder b)
    {
        var popup = b.Overlay<PowerUpPopup>();
        var drag = Plate();
        popup.DragHint = drag.Object;
        popup.DragText = b.Label(drag, HintStyle, "", HintWidth, 44).At(Align.MiddleCenter, 0, 3);
        popup.BlockedHint = Hint("dynamite.blocked");
        popup.NothingHint = Hint("dynamite.nothing");
        // Offsets are centres: this button spans -285 to -35 and the next -16 to 284, which leaves
        // a gap of 19 between them.
        popup.CancelButton = b.Button(popup.Body, ButtonColor.Grey, "verb.notnow", 250, 96).CenteredAt(Align.LowerCenter, -160, 96)
            .Named("CancelButton");
        popup.ConfirmButton = b.Button(popup.Body, ButtonColor.Green, "dynamite.light", 300, 96).CenteredAt(Align.LowerCenter, 134, 96)
            .Named("ConfirmButton");
        b.AddIcon(popup.ConfirmButton, "dynamite-small");
        return popup;

        SceneObject Hint(string key)
        {
            var hint = Plate();
            b.Text(hint, HintStyle, key, HintWidth, 44).At(Align.MiddleCenter, 0, 3);
            return hint.Object;
        }

        Image Plate()
        {
            // DragHint, BlockedHint and NothingHint all get this same place, so they cover one
            // another unless only one is shown. The text is 590 wide in a plate of 640.
            var plate = b.Slice(popup.Body, "tooltip", 640, HintHeight, 0.9f).CenteredAt(Align.UpperCenter, 0, -84);
            plate.TakesTouches = false;
            return plate;
        }
    }
}
