using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.UI.Text;

/// <summary>A line round the letters, drawn under them. Lengths are shares of the font size.</summary>
/// <param name="Width">The whole stroke; half of it lies outside the letter.</param>
/// <param name="Drop">How far the same line is drawn again below, as a shadow.</param>
public readonly record struct Outline(Color Color, float Width, float Drop = 0);
