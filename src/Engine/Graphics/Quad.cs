using System.Numerics;

namespace BrindleCove.Engine.Graphics;

/// <summary>
/// One picture of a <see cref="QuadMesh"/>, upright towards the camera with its pivot on the position. Where the two
/// sprites differ, the mesh's transition leads from the old one to the new one.
/// </summary>
public readonly record struct Quad(Vector3 Position, Sprite? Old, Sprite? New)
{
    public Quad(Vector3 position, Sprite? sprite) : this(position, sprite, sprite) { }

    public float Scale { get; init; } = 1;
    public bool FlipX { get; init; }

    public float Opacity { get; init; } = 1;

    /// <summary>It fades as it is. Others that nothing replaces grow a little meanwhile, like a cloud that dissolves.</summary>
    public bool KeepsSize { get; init; }

    /// <summary>How far it is turned on the screen, in radians to the left.</summary>
    public float Angle { get; init; }

    /// <summary>The share of the transition, from 0 to 1, that passes before this one begins to change.</summary>
    public float Delay { get; init; }
}
