using System.Numerics;

namespace BrindleCove.Engine.UI.Text;

/// <summary>Where a letter was laid out, in the label's own space.</summary>
public readonly record struct CharacterBox(float Left, float Right, float Baseline, bool IsVisible);

/// <summary>Draws a letter elsewhere than it was laid out: moved, turned, faded.</summary>
/// <param name="Transform">From the letter's place in the label's space to its new one.</param>
public readonly record struct CharacterPose(Matrix3x2 Transform, float Alpha);
