using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Framework.Ui.Kit.Amounts;

/// <summary>A picture and how many there are of it.</summary>
public sealed record AmountParts(RectTransform Root, Image Icon, Label Text);

/// <summary>What something costs: held against needed, and what can be done about it.</summary>
public sealed record RequirementParts<TGemButton>(
    Image Root, Image Icon, Label Name, Label AmountText, Image ReadyIcon, VelButton HintButton, VelButton UseButton, TGemButton GemButton);

/// <summary>Goods, prices and gifts with their numbers.</summary>
public static class AmountBuilders
{
    /// <summary>Where the way to the goods stands in a row, from the right: beside the button with the price, or in its place.</summary>
    public const float BesideButton = -205;
    public const float InPlaceOfButton = -62;

    /// <summary>A picture with a number at its lower right.</summary>
    public static AmountParts IconWithAmount(this Builder b, Component parent, Sprite? picture, string amount, float size)
    {
        var root = b.Group(parent, "Amount").Sized(size, size);
        var icon = b.Picture(root, picture, size).At(Align.MiddleCenter);
        var text = b.Label(root, TextStyle.Amount.Sized(size * 0.32f).Aligned(Align.MiddleRight).OneLine, amount, size, size * 0.36f);
        return new(root, icon, text.At(Align.LowerRight, size * 0.12f, 0));
    }

    /// <summary>A picture with its number upon it, for gifts.</summary>
    public static AmountParts CountedGift(this Builder b, Component parent, float size)
    {
        var root = b.Group(parent, "Gift").Sized(size, size);
        var icon = b.Picture(root, null, size).At(Align.MiddleCenter);
        var text = b.Label(root, TextStyle.Amount.Sized(size * 0.35f).OneLine, "", size * 1.2f, Math.Max(34, size * 0.44f));
        return new(root, icon, text.CenteredAt(Align.MiddleCenter, size * 0.21f, -size * 0.37f));
    }

    /// <summary>A gift on a card of its own.</summary>
    public static AmountParts RewardItem(this Builder b, Component parent, Sprite? picture, string amount, float width = 146,
        float height = 164)
    {
        var card = b.Card(parent, width, height);
        b.Glow(card, width * 0.45f).CenteredAt(Align.MiddleCenter, 0, height * 0.07f);
        var icon = b.Picture(card, picture, width * 0.685f).CenteredAt(Align.MiddleCenter, 0, height * 0.07f);
        var size = Math.Max(TextStyle.Amount.Size, width * 0.22f);
        var text = b.Label(card, TextStyle.Amount.Sized(size).Aligned(Align.MiddleRight).OneLine, amount, width - 44, size * 1.22f);
        return new(card.RectTransform, icon, text.At(Align.LowerRight, -22, 20));
    }

    /// <summary>How much the player holds, on a dark capsule.</summary>
    public static AmountParts Counter(this Builder b, Component parent, string icon, float width = 196)
    {
        var root = b.Slice(parent, "counter", width, 56).Named("Counter");
        var picture = b.Icon(root, icon, 70).CenteredAt(Align.MiddleLeft, 14, 2);
        var text = b.Label(root, TextStyle.Counter.OneLine, "", width - 70, 44).At(Align.MiddleLeft, 50, 1);
        return new(root.RectTransform, picture, text);
    }

    /// <summary>A row of a shopping list. Which of the buttons are shown is up to its owner.</summary>
    public static RequirementParts<TGemButton> RequirementRow<TGemButton>(this Builder b, Component parent, float width)
        where TGemButton : Button
    {
        var row = b.Slice(parent, "list-row", width, 100).Named("Requirement");
        var icon = b.Picture(row, null, 70).CenteredAt(Align.MiddleLeft, 60, 3);
        var name = b.Label(row, TextStyle.Heading.Sized(28).Colored(Ink.OnWood).Aligned(Align.MiddleLeft).OneLine, "", width - 346, 40)
            .At(Align.MiddleLeft, 108, 23);
        var amount = b.Label(row, TextStyle.Number.Aligned(Align.MiddleLeft), "", 130, 44).At(Align.MiddleLeft, 108, -15);
        var ready = b.Icon(row, "check", 58).CenteredAt(Align.MiddleRight, -60, 3);
        var hint = b.PictureButton<VelButton>(row, Pictures.Icon("search"), 56).CenteredAt(Align.MiddleRight, BesideButton, 3);
        var use = b.Button<VelButton>(row, ButtonColor.Green, 150, 76).At(Align.MiddleRight, -20, 2);
        var gems = b.GemButton<TGemButton>(row, 150, 76).At(Align.MiddleRight, -20, 2);
        return new(row, icon, name, amount, ready, hint, use, gems);
    }
}
