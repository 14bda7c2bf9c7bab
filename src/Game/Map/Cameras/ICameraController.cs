namespace BrindleCove.Game.Map.Cameras;

/// <summary>The camera that looks at the map.</summary>
public interface ICameraController
{
    /// <summary>Half the visible height in units: the nearest view and the farthest one.</summary>
    void SetZoomLimits(float min, float max);

    /// <summary>At once. Zoom 0 is the nearest view, 1 the farthest.</summary>
    void SetPositionAndZoom(Vector2I cell, float normalizedZoom);
    void SetFromLastState(CameraLastState cameraLastState);
}
