namespace BrindleCove.Engine.Graphics;

/// <summary>What a <see cref="CustomRenderer"/> may want to know while it draws.</summary>
public readonly record struct DrawInfo(Color Tint);
