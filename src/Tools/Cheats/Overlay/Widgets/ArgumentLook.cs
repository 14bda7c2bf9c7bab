using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Cheats.Overlay.Widgets;

/// <summary>How arguments look: on the paper of the window, or on the glass of an entry that is pinned to the screen.</summary>
/// <param name="IsPinned">What is typed counts at once, and what is no number counts as 0.</param>
public sealed record ArgumentLook(
    float Width, float FieldWidth, float RowHeight, float FieldHeight, TextStyle Label, TextStyle Value, string Blue, bool IsPinned)
{
    public static readonly ArgumentLook Paper = new(Width: 700, FieldWidth: 432, RowHeight: 62, FieldHeight: 58,
        Label: TextStyle.Number.Sized(27).Aligned(Align.MiddleLeft).OneLine,
        Value: TextStyle.Number.Sized(25).Colored(Ink.Hint).Aligned(Align.MiddleLeft), Blue: "#1b6076", IsPinned: false);

    public static readonly ArgumentLook Glass = new(Width: 382, FieldWidth: 184, RowHeight: 46, FieldHeight: 42,
        Label: TextStyle.OnGlass.Colored(ToolPieces.PaleInk).Aligned(Align.MiddleLeft),
        Value: TextStyle.OnGlass.Aligned(Align.MiddleRight), Blue: "#7fd6f5", IsPinned: true);

    public float LabelWidth => Width - FieldWidth - 12;
}
