using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Framework.Ui.Kit.Amounts;

/// <summary>Somebody behind a counter. <paramref name="Below"/> is the room under it.</summary>
public sealed record StallParts(RectTransform Root, Image Person, Label Name, RectTransform Below);

/// <summary>What is needed of one thing, and a way to it where it is lacking.</summary>
public sealed record NeedRowParts(
    Image Root, Image Icon, Label Name, Label AmountText, Image ReadyIcon, VelButton HintButton, VelButton HintButtonBackground)
{
    /// <summary>The ground of what is there.</summary>
    public string ReadyPiece { get; init; } = "list-row";

    public void Show(bool isEnough) => Root.Sprite = Pictures.Ui(isEnough ? ReadyPiece : "inset");
}

/// <summary>Stalls, and rows of what is needed.</summary>
public static class StallBuilders
{
    /// <summary>How much of a stall lies above its counter.</summary>
    private const float SceneHeight = 286;
    private const float PersonHeight = 262;

    /// <summary>A person at a counter under an awning.</summary>
    public static StallParts Stall(this Builder b, Component parent, float width, float height)
    {
        var stall = b.Group(parent, "Stall").Sized(width, height);
        b.Card(stall, width, height - SceneHeight + 20).At(Align.LowerCenter);
        b.Slice(stall, "inset", width, SceneHeight, 0.6f).At(Align.UpperCenter, 0, -14);
        var room = b.New<RectMask>("Scene", stall.Transform).Sized(width - 12, SceneHeight - 8).At(Align.UpperCenter, 0, -18);
        room.CornerRadius = 12;
        var picture = Pictures.Ui("stall-view");
        b.Picture(room, picture, (width - 12) * picture.Size.Y / picture.Size.X).At(Align.LowerCenter);
        var person = b.Picture(room, null, PersonHeight).At(Align.LowerCenter, 6, -22);

        var counter = b.Slice(stall, "header-plate", width + 18, 68, 0.76f).At(Align.UpperCenter, 0, -SceneHeight + 8);
        var name = b.Label(counter, TextStyle.On(Ink.OnWood, 33).OneLine, "", width - 80, 44).At(Align.MiddleCenter, 0, 3);
        var roof = Pictures.Ui("awning-coral");
        b.Picture(stall, roof, (width + 22) * roof.Size.Y / roof.Size.X).At(Align.UpperCenter, 0, 42);
        var below = b.Group(stall, "Below").Sized(width - 36, height - SceneHeight - 74).At(Align.LowerCenter, 0, 14);
        return new(stall, person, name, below);
    }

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
        amount.Markup = true;
        var ready = b.Icon(row, "check", height * 0.6f).CenteredAt(Align.MiddleRight, -height * 0.52f, 2);
        var hint = b.RoundButton<VelButton>(row, "search", height * 0.76f).Named("HintButton")
            .CenteredAt(Align.MiddleRight, -height * 0.52f, 2);
        return new(row, icon, name, amount, ready, hint, background);
    }
}
