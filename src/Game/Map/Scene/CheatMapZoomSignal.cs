namespace BrindleCove.Game.Map.Scene;

/// <summary>The staff wants other limits of the zoom; x is the nearest view, y the farthest.</summary>
public sealed record CheatMapZoomSignal(Vector2 BaseZoomValues, Vector2 ExpZoomValues);
