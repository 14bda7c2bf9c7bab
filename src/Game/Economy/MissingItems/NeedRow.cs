using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Economy.MissingItems;

/// <summary>What is needed of one thing, and a way to it where it is lacking.</summary>
public sealed record NeedRowParts(
    Image Root, Image Icon, Label Name, Label AmountText, Image ReadyIcon, VelButton HintButton, VelButton HintButtonBackground)
{
    /// <summary>The ground of what is there.</summary>
    public string ReadyPiece { get; init; } = "list-row";

    public void Show(bool isEnough) => Root.Sprite = Pictures.Ui(isEnough ? ReadyPiece : "inset");
}

public static class NeedRowBuilders
{
    /// <summary>Held against needed, with a tick or the way to it.</summary>
    public static NeedRowParts NeedRow(this Builder b, Component parent, float width, float height)
    {
        var row = b.Slice(parent, "list-row", width, height, height / 100).Named("Need");
        var background = b.TapArea<VelButton>(row, "Ground");

        var icon = b.Picture(row, null, height * 0.74f).CenteredAt(Align.MiddleLeft, height * 0.6f, 2);
        var name =
            b.Label(row, TextStyle.Heading.Sized(27).Colored(Ink.OnWood).Aligned(Align.MiddleLeft).OneLine, "", width - height - 200, 40);
        name.At(Align.MiddleLeft, height * 1.12f, 2);
        var amount = b.Label(row, TextStyle.Number.Sized(31).Aligned(Align.MiddleRight).OneLine, "", 110, 40)
            .At(Align.MiddleRight, -height * 0.98f, 2);
        var ready = b.Icon(row, "check", height * 0.6f).CenteredAt(Align.MiddleRight, -height * 0.52f, 2);
        var hint = b.RoundButton<VelButton>(row, "search", height * 0.76f).Named("HintButton")
            .CenteredAt(Align.MiddleRight, -height * 0.52f, 2);
        return new(row, icon, name, amount, ready, hint, background);
    }
}
