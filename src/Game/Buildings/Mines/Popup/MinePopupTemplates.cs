/*
 * Builds the popup in which a tool is chosen, and fills the properties that its components rely
 * on. Register adds the template under the popup's name; its builder lays out the mine's place,
 * the drop area, the slip and the ring of tools. The slip holds two cards at the same spot, of
 * which MinePopupIngredientArea shows one at a time. Texts and icons left empty here are written
 * when a tool is shown.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;

namespace BrindleCove.Game.Buildings.Mines.Popup;

/// <summary>How the choice of tools looks.</summary>
public static class MinePopupTemplates
{
    private const float Radius = 320;
    private const float SlipBelow = 277;

    /// <summary>
    /// The drag area must be a MineDragStartArea, since MineSelectItem.Init casts to it.
    /// </summary>
    public static Template<MineSelectItem> Tool { get; } =
        new(nameof(Tool), b => b.SelectItem<MineSelectItem, MineDragStartArea>(nameof(Tool)));

    public static void Register() => Templates.Add(PopupTemplateManager.Path + nameof(MinePopup), b =>
    {
        var popup = b.MapItemPopup<MinePopup>();
        // A point without size. The popup moves it onto the mine when the window shifts, and the
        // drop area goes along as its child.
        popup.MinePlace = b.Group(popup.PopupViewArea, nameof(popup.MinePlace)).Sized(0, 0);
        // Raised by 40, the area reaches 250 above the point and 170 below it, and 220 to either
        // side.
        popup.DragEndArea = b.Group(popup.MinePlace, nameof(popup.DragEndArea)).Sized(440, 420).CenteredAt(Align.MiddleCenter, 0, 40);
        // Centred 277 below the middle and 244 high, the slip spans from 155 to 399 below it.
        popup.IngredientArea = b.Group(popup.PopupViewArea, "IngredientArea").Sized(620, 244)
            .CenteredAt(Align.MiddleCenter, 0, -SlipBelow).Object.Add<MinePopupIngredientArea>();
        b.IngredientArea(popup.IngredientArea);
        popup.SelectArea = b.SelectArea<MinePopupSelectArea>(popup, Radius);
        return popup;
    });

    private static void IngredientArea(this Builder b, MinePopupIngredientArea slip)
    {
        slip.Object.Add<HangingSlip>();
        // The card takes the lower 190 of the slip's 244, which leaves 54 free at the top for the
        // ribbon.
        var held = b.Card(slip, 620, 190).At(Align.LowerCenter, 0, 0);
        slip.Held = held.Object;
        var thing = b.Inset(held, 128, 128, 0.7f).At(Align.MiddleLeft, 30, -2);
        var tool = b.IconWithAmount(thing, null, "", 96);
        tool.Root.CenteredAt(Align.MiddleCenter, 0, 2);
        (slip.Icon, slip.AmountText) = (tool.Icon, tool.Text);
        slip.NameText = b.Label(held, TextStyle.Heading.Sized(33).Aligned(Align.MiddleLeft).OneLine, "", 330, 42)
            .At(Align.UpperLeft, 182, -38);
        slip.FindsText = b.Label(held, TextStyle.Body.Sized(27).Aligned(Align.MiddleLeft).OneLine, "", 330, 36)
            .At(Align.UpperLeft, 182, -82);
        b.Text(held, TextStyle.Small.Sized(25).Aligned(Align.MiddleLeft).OneLine, "mine.drag", 330, 34).At(Align.UpperLeft, 182, -120);
        slip.HintButton = b.PictureButton<VelButton>(held, Pictures.Icon("search"), 72).CenteredAt(Align.MiddleRight, -62, -8)
            .Named("FindToolButton");

        // Stands where the other card stands, so the slip keeps its place when they swap.
        var lack = b.LackCard(slip);
        lack.Root.At(Align.LowerCenter, 0, 0);
        lack.Text.Write("mine.none");
        slip.BuyEquipmentsArea = lack.Root.Object.Add<MinePopupBuyEquipmentsArea>();
        // Has to be set before the popup starts, because Init reaches for the buttons in it.
        slip.BuyEquipmentsArea.Slip = lack;
        // One button for each card, as the button on a hidden card can't be pressed.
        slip.CloseButtons = [b.CloseButton<VelButton>(held, 72)
            .CenteredAt(Align.UpperRight, -8, -8), b.CloseButton<VelButton>(lack.Root, 72).CenteredAt(Align.UpperRight, -8, -8)];

        // The ribbon is 76 high with 54 free above the card, so it overlaps the card by 22. It
        // hangs on the slip itself and stays visible with either card.
        var ribbon = b.Slice(slip, "ribbon-small", 270, 76, 0.72f).At(Align.UpperCenter, 0, 0);
        slip.TitleText = b.Label(ribbon, TextStyle.On(Ink.OnCoral, 31).OneLine, "", 190, 42).CenteredAt(Align.MiddleCenter, 0, 6);
    }
}
