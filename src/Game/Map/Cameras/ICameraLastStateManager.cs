namespace BrindleCove.Game.Map.Cameras;

/// <summary>Remembers for each map where the camera was.</summary>
public interface ICameraLastStateManager : IService
{
    /// <summary>That of the active map.</summary>
    void SaveCameraLastState();

    /// <summary>None where the player hasn't been.</summary>
    CameraLastState? GetCameraLastState(string mapIndex);
}
