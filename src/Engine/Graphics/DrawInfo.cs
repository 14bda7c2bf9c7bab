namespace BrindleCove.Engine.Graphics;

/// <summary>What a <see cref="CustomRenderer"/> may want to know while it draws.</summary>
/// <param name="PixelsPerUnit">How large a unit of the world appears on the screen.</param>
public readonly record struct DrawInfo(float PixelsPerUnit, Color Tint);
