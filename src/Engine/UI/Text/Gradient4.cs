using BrindleCove.Engine.Graphics;

namespace BrindleCove.Engine.UI.Text;

/// <summary>A colour for each corner. Left and right are those of the whole text, upper and lower those of each line.</summary>
public readonly record struct Gradient4(Color UpperLeft, Color UpperRight, Color LowerLeft, Color LowerRight);
