namespace BrindleCove.Engine.Animation;

/// <summary>What a clip can move. Places are local ones, angles are degrees.</summary>
public enum Property
{
    X,
    Y,
    Z,
    Rotation,
    Scale,
    ScaleX,
    ScaleY,
    Alpha,
}
