using System.Numerics;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input;

/// <summary>Knows better than the picture what a finger on the world means.</summary>
public interface IAimAid
{
    /// <param name="pixels">Where the finger is.</param>
    /// <param name="hit">What lies in front there.</param>
    /// <returns>What is touched.</returns>
    SceneObject Aim(Vector2 pixels, SceneObject hit);
}
