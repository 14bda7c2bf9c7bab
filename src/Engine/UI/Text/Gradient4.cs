using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.UI.Text;

/// <summary>A colour for each corner of the text.</summary>
public readonly record struct Gradient4(Color UpperLeft, Color UpperRight, Color LowerLeft, Color LowerRight);
