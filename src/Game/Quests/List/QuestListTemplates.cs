/*
 * Builds the row that QuestRows spawns into a list and despawns again. The root keeps the place in
 * the column, its child "Moving" carries what the clips of QuestRowClips animate, and the card in
 * it takes the clicks. MakeRow leaves the quest's picture and title blank and hands the pieces to
 * QuestAreaItem as Parts.
 */
using BrindleCove.Framework.Ui.Buttons;

namespace BrindleCove.Game.Quests.List;

/// <summary>How a row of the list looks.</summary>
public static class QuestListTemplates
{
    public const float RowWidth = 386;
    /// <summary>
    /// QuestListFold also divides by this to count rows, so it must stay the height that a row
    /// really takes.
    /// </summary>
    public const float RowHeight = 104;
    private const float CardWidth = 362;
    public const float CardHeight = 92;
    /// <summary>
    /// (92 - 104) / 2 = -6: as a negative inset it makes the touch area reach 6 beyond the card
    /// above and below, over the row's full height.
    /// </summary>
    private const float TouchGap = (CardHeight - RowHeight) / 2;
    private const float TextLeft = 104;
    private const float BarWidth = 238;

    public static Template<QuestAreaItem> Row { get; } = new("Quest", MakeRow);

    private static QuestAreaItem MakeRow(Builder b)
    {
        var root = b.New<RectTransform>("Quest").Sized(RowWidth, RowHeight);
        var item = root.Object.Add<QuestAreaItem>();
        var (place, group) = (root.Object.Add<LayoutElement>(), root.Object.Add<CanvasGroup>());
        (place.PreferredWidth, place.PreferredHeight) = (RowWidth, RowHeight);

        // Separate from the root, so that a row can slide and swell while its place in the column
        // stays put.
        var moving = b.Group(root, "Moving").Sized(CardWidth, CardHeight).At(Align.MiddleLeft, 12, 0);
        var animator = moving.Object.Add<StatePlayer>();
        (animator.Graph, animator.IgnoresTimeScale) = (QuestRowClips.CreateGraph(), true);
        // The clips find this by the name "Glow", so both must change together. Made before the
        // card, it lies behind it.
        var glow = b.Glow(moving, 95).CenteredAt(Align.MiddleLeft, 46, 1).Named("Glow").Object.Add<CanvasGroup>();
        glow.Alpha = 1;
        var card = b.Slice(moving, "quest-row", CardWidth, CardHeight).At(Align.MiddleLeft).Named("Button");
        var button = card.Object.Add<VelButton>();
        // This sits on the card because the clips already drive the scale of "Moving".
        card.Object.Add<PressScale>();
        // Or a click between two cards would choose what grows behind them
        b.New<Image>("Touch", card.Transform).Filling(new Insets(0, TouchGap, 0, TouchGap)).Color = Color.Clear;

        var picture = b.Picture(card, null, 54).CenteredAt(Align.UpperLeft, 46, -43);
        var name = b.Label(card, TextStyle.Heading.Sized(27).Aligned(Align.MiddleLeft).OneLine, "", BarWidth - 4, 34)
            .At(Align.UpperLeft, TextLeft, -11);
        name.FitFontSize = (14, 27);
        var bar = b.Bar(card, BarWidth, 28);
        bar.Track.At(Align.UpperLeft, TextLeft - 2, -46);
        var done = b.Icon(card, "check", 44).CenteredAt(Align.UpperLeft, 76, -74);
        var badge = b.Picture(card, Pictures.Ui("stage-star"), 40).CenteredAt(Align.UpperLeft, 80, -14);
        var map = b.Picture(card, null, 40).CenteredAt(Align.UpperLeft, 14, -76);
        var ribbon = b.Slice(card, "ribbon-small-gold", 200, 60, 0.6f).CenteredAt(Align.MiddleCenter, 40, 0);
        b.Label(ribbon, TextStyle.On(Ink.OnGold, 28), "", 150, 36).At(Align.MiddleCenter, 0, 5).Write("quest.finished");

        item.Parts = new(place, group, animator, button, picture, name, bar, done, badge, map, ribbon);
        return item;
    }
}
