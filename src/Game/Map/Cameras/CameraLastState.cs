namespace BrindleCove.Game.Map.Cameras;

/// <summary>Where the camera was on a map.</summary>
/// <param name="MapIndex">The map.</param>
/// <param name="LastPosition">In the middle of the screen.</param>
/// <param name="NormalizedZoom">0 is the nearest view, 1 the farthest.</param>
public sealed record CameraLastState(string MapIndex, Vector2I LastPosition, float NormalizedZoom);
