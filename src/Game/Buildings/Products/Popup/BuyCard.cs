using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Buildings.Products.Popup;

/// <summary>A place or an animal that can be bought, and how many there may be.</summary>
/// <param name="Picture">What it looks like.</param>
/// <param name="PlusSignArea">Off when there is no room.</param>
/// <param name="Name">What another one is. If the house of the animals is full: when there will be room for it.</param>
/// <param name="Limit">"3 of 4 live here". If there is no room for another bed: when there will be.</param>
public sealed record BuyCardParts(Image Picture, SceneObject PlusSignArea, Label Name, Label Limit);

public static class BuyCardBuilders
{
    /// <summary>Beds are wider than high. In a square they would be small.</summary>
    private const float BedAspect = 1.65f;

    public static BuyCardParts BuyCard(this Builder b, Component parent, float pictureHeight, float width = 440, float height = 330)
    {
        var card = b.Card(parent, width, height);
        b.Glow(card, 130).CenteredAt(Align.MiddleCenter, 0, 34);
        var picture = b.Picture(card, null, pictureHeight).Sized(pictureHeight * BedAspect, pictureHeight)
            .CenteredAt(Align.MiddleCenter, 0, 40);
        var plus = b.Picture(card, Pictures.Ui("plus"), 62)
            .CenteredAt(Align.MiddleCenter, (pictureHeight * 0.5f) + 34, 4 + (pictureHeight * 0.1f));
        var name = b.Label(card, TextStyle.Heading.OneLine, "", width - 40, 44).At(Align.LowerCenter, 0, 62);
        var limit = b.Label(card, TextStyle.Body.Sized(28).Colored(Ink.Hint), "", width - 40, 38).At(Align.LowerCenter, 0, 26);
        return new(picture, plus.Object, name, limit);
    }

    /// <summary>A window at the right of the screen that isn't one: it belongs to what hangs over the map.</summary>
    public static (RectTransform Root, Label Title, VelButton Close) SidePanel(this Builder b, Component parent, float width, float height)
    {
        var root = b.Group(parent, "SidePanel").Sized(width, height).At(Align.MiddleRight, -60, 0);
        b.Slice(root, "panel", 0, 0, 1.1f).Filling().TakesTouches = true;
        var title = b.Ribbon(root, RibbonColor.Coral, "", width * 0.9f);
        var close = b.CloseButton<VelButton>(root).CenteredAt(Align.UpperRight, -16, -22);
        return (root, title, close);
    }
}
