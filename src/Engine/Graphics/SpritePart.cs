using System.Numerics;

namespace BrindleCove.Engine.Graphics;

/// <summary>A smaller picture that belongs to a sprite and moves in its own way: the flame of a fire, the smoke of a chimney.</summary>
/// <param name="Sprite">What is drawn.</param>
/// <param name="Place">Where its pivot lies, in units from the pivot of the whole.</param>
/// <param name="Scale">Its size.</param>
public sealed record SpritePart(Sprite Sprite, Vector2 Place, float Scale);
