/*
 * Builds a merchant's stall as a fixed-height scene with a counter and awning, over a card that
 * takes up the rest of the height. The person comes without a picture and the name is empty, so
 * whoever calls Stall fills both through the returned StallParts and puts their own content into
 * Below.
 */
namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>Somebody behind a counter. <paramref name="Below"/> is the room under it.</summary>
public sealed record StallParts(RectTransform Root, Image Person, Label Name, RectTransform Below);

public static class StallBuilders
{
    /// <summary>How much of a stall lies above its counter.</summary>
    private const float SceneHeight = 286;
    private const float PersonHeight = 262;

    /// <summary>A person at a counter under an awning.</summary>
    public static StallParts Stall(this Builder b, Component parent, float width, float height)
    {
        var stall = b.Group(parent, "Stall").Sized(width, height);
        // The extra 20 lets the card reach up behind the scene: at a height of 700 it is 434 high,
        // not 414.
        b.Card(stall, width, height - SceneHeight + 20).At(Align.LowerCenter);
        b.Inset(stall, width, SceneHeight, 0.6f).At(Align.UpperCenter, 0, -14);
        var room = b.New<RectMask>("Scene", stall.Transform).Sized(width - 12, SceneHeight - 8).At(Align.UpperCenter, 0, -18);
        room.CornerRadius = 12;
        var picture = Pictures.Ui("stall-view");
        // The height follows from the width, so that the picture keeps its proportions: 600
        // across, a 300 by 150 picture becomes 300 high.
        b.Picture(room, picture, (width - 12) * picture.Size.Y / picture.Size.X).At(Align.LowerCenter);
        var person = b.Picture(room, null, PersonHeight).At(Align.LowerCenter, 6, -22);

        var counter = b.Slice(stall, "header-plate", width + 18, 68, 0.76f).At(Align.UpperCenter, 0, -SceneHeight + 8);
        var name = b.Label(counter, TextStyle.On(Ink.OnWood, 33).OneLine, "", width - 80, 44).At(Align.MiddleCenter, 0, 3);
        var roof = Pictures.Ui("awning-coral");
        b.Picture(stall, roof, (width + 22) * roof.Size.Y / roof.Size.X).At(Align.UpperCenter, 0, 42);
        // Scene and margins take 360 of the height, so a stall must be higher than that to have
        // any room here.
        var below = b.Group(stall, "Below").Sized(width - 36, height - SceneHeight - 74).At(Align.LowerCenter, 0, 14);
        return new(stall, person, name, below);
    }
}
