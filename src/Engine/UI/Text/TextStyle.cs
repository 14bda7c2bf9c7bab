using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.UI.Text;

/// <summary>How a text looks. Change a part of it with <c>style with { Size = 30 }</c>.</summary>
public sealed record TextStyle
{
    public static TextStyle Default { get; } = new();

    public string Font { get; init; } = Fonts.ExtraBold;
    public float Size { get; init; } = 28;
    public Color Color { get; init; } = Color.White;
    public Outline Outline { get; init; }
    public Align Align { get; init; } = Align.MiddleCenter;
    public bool Wraps { get; init; } = true;

    /// <summary>Centred lines get about the same length, so that no word stands alone below the others.</summary>
    public bool IsBalanced { get; init; }
}
