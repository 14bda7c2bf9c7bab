namespace BrindleCove.Engine.UI;

/// <summary>Where something stands in the room it has.</summary>
public enum Align
{
    UpperLeft, UpperCenter, UpperRight,
    MiddleLeft, MiddleCenter, MiddleRight,
    LowerLeft, LowerCenter, LowerRight,
}
