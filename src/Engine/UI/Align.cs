namespace BrindleCove.Engine.UI;

/// <summary>Where something stands in the room it has.</summary>
public enum Align
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}

public static class Alignment
{
    /// <summary>How much of the free room lies before it: 0 for left or top, 0.5 for the middle, 1 for right or bottom.</summary>
    /// <param name="align">Where it stands.</param>
    /// <param name="axis">0 from left to right, 1 from top to bottom.</param>
    public static float ShareOn(this Align align, int axis) => (axis == 0 ? (int)align % 3 : (int)align / 3) / 2f;
}
