using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Merge.Table;

/// <summary>Builds the place of the chosen thing.</summary>
internal static class InfoBuilder
{
    private const float Width = 394;
    private const float Height = 424;

    public static Vector2 PlaceOfIcon(bool isLast) => isLast ? new(Width / 2, -136) : new(96, -122);
    public static Vector2 PlaceOfText(bool isLast) => new(Width / 2, isLast ? -242 : -207);

    /// <summary>She stands behind her trunk, so she has to be there before it.</summary>
    public static void AddOdda(Builder b, MergeInfoArea area)
    {
        var odda = b.Group(area, "PlaceHolderArea").Filling();
        area.PlaceHolderArea = odda.Object;
        b.Picture(odda, Pictures.FindPortrait("odda-talk"), 360).Put(1716, 408);
        area.Talk = b.Group(odda, "Talk").Filling().Object.Add<OddaTalk>();
        area.Talk.Build(b);
    }

    public static void AddCard(Builder b, MergeInfoArea area, Component parent)
    {
        var card = b.Card(parent, Width, Height).At(Align.UpperLeft, 1510, -124);
        area.TileSelectedArea = card.Object;
        var plate = b.Slice(card, "name-plate", Width + 8, 72, 0.9f).Put(Width / 2, 26);
        area.TileNameText = b.Label(plate, TextStyle.On(Ink.OnTeal, 33).OneLine, "", Width - 62, 50).At(Align.MiddleCenter, 0, 2);

        area.Rays = b.Sunburst(b.New<RectMask>("Light", card.Transform).Sized(Width - 20, 240).Put(Width / 2, 184), 420)
            .CenteredAt(Align.MiddleCenter, 0, 22);
        b.Glow(card, 84).Put(96, 124);
        area.TileIcon = b.Picture(card, null, MergeInfoArea.IconSize).Put(96, 122);
        var next = b.Group(card, "Next").Filling();
        area.Arrow = next.Object;
        b.Icon(next, "arrow-right", 56).Put(200, 126);
        b.Glow(next, 84).Put(300, 124);
        area.NextIcon = b.Picture(next, null, MergeInfoArea.IconSize).Put(300, 122);

        var gain = b.Group(card, "Gain").Sized(0, 0).Put(118, 146);
        var amount = b.Label(gain, TextStyle.Amount.Sized(34).Aligned(Align.MiddleRight).OneLine, "", 90, 42)
            .CenteredAt(Align.MiddleCenter, -68, 0);
        area.Gain = new(gain, b.Picture(gain, null, 48).CenteredAt(Align.MiddleCenter), amount);

        area.TileDescription = b.Label(card, TextStyle.Hint.Sized(27), "", Width - 52, 62).Put(Width / 2, 207);
        area.NextNameText = b.Label(card, TextStyle.Heading.Sized(29).OneLine, "", Width - 40, 40).Put(Width / 2, 255);
        area.Chain = b.Group(card, "Chain").Sized(Width - 40, 62).Put(Width / 2, 307).Object.Add<ChainStrip>();
        area.Chain.Build(b);
        area.TileInfoButton = b.RoundButton<TableButton>(card, "search", 70).Put(62, Height - 48).Named("TileInfoButton");
        area.TrashButton = b.Button<TableButton>(card, ButtonColor.Wood, 250, 70).Put(244, Height - 48).Named("TrashButton");
        b.AddIcon(area.TrashButton, "coin");
    }
}
