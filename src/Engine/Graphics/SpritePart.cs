using System.Numerics;

namespace BrindleCove.Engine.Graphics;

/// <summary>A smaller picture that belongs to a sprite and moves in its own way: the flame of a fire, the smoke of a chimney.</summary>
/// <param name="Sprite">What is drawn.</param>
/// <param name="Place">Where its pivot lies, in units from the pivot of the whole.</param>
/// <param name="Right">What a unit to its own right becomes: shorter and aslant on a wall that is seen from the side.</param>
/// <param name="Up">The same for a unit upwards.</param>
public sealed record SpritePart(Sprite Sprite, Vector2 Place, Vector2 Right, Vector2 Up);
