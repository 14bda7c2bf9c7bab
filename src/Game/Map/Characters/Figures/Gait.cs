namespace BrindleCove.Game.Map.Characters.Figures;

/// <summary>How long somebody needs from one cell to the next.</summary>
public sealed record Gait(float WalkStepDuration, float RunStepDuration)
{
    /// <summary>How far the screen's plane moves along under somebody who walks one cell.</summary>
    private const float CellOnScreen = 0.79f;

    // How far a pair of steps of each clip carries somebody, with the hop in them.
    private const float WalkStride = 0.75f;
    private const float RunStride = 1.25f;

    /// <summary>How fast the clip has to play so that the feet don't slide.</summary>
    public float WalkClipSpeed(float clipSeconds) => CellOnScreen / WalkStepDuration * clipSeconds / WalkStride;

    /// <inheritdoc cref="WalkClipSpeed"/>
    public float RunClipSpeed(float clipSeconds) => CellOnScreen / RunStepDuration * clipSeconds / RunStride;
}
