namespace BrindleCove.Tools.Designer.Layers;

/// <summary>A zone as the author of the island wrote it.</summary>
/// <param name="Keep">Nothing grows there.</param>
public sealed record Zone(string Name, RectI Cells, IReadOnlyList<RectI> Keep);
