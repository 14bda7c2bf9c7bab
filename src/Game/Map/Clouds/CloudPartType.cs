namespace BrindleCove.Game.Map.Clouds;

/// <summary>
/// How much of a piece of the map lies under fog, and on which side. Nothing asks for it today: the fog hangs cloud by cloud.
/// </summary>
public enum CloudPartType
{
    None = 0,
    Fill = 1,
    EdgeTop = 2,
    EdgeBottom = 3,
    EdgeLeft = 4,
    EdgeRight = 5,
    CornerTopLeft = 6,
    CornerBottomLeft = 7,
    CornerTopRight = 8,
    CornerBottomRight = 9,
    InvertCornerTopLeft = 10,
    InvertCornerBottomLeft = 11,
    InvertCornerTopRight = 12,
    InvertCornerBottomRight = 13,
    DoubleCornerTopLeft = 14,
    DoubleCornerBottomLeft = 15,
}
