using System.Numerics;
using BrindleCove.Engine.Input.Touches;

namespace BrindleCove.Engine.Input;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
    Canceled,
}

/// <summary>
/// A finger, the mouse with its left button held, or one of the two fingers that stand for the wheel or a pinch on a trackpad. Positions
/// are pixels from the bottom left.
/// </summary>
public readonly record struct Touch(int Id, Vector2 Position, Vector2 Delta, TouchPhase Phase)
{
    /// <summary>This is its last frame.</summary>
    public bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Canceled;

    /// <summary>It stands for the wheel or a trackpad.</summary>
    public bool IsOfPinch => Id >= PinchMaker.FirstId;
}
