namespace BrindleCove.Game.Map.Cameras;

/// <summary>Remembers for each map where the camera was.</summary>
public interface ICameraLastStateManager : IService
{
    /// <summary>That of the active map.</summary>
    void SaveCameraLastState();

    /// <summary>Remembered in place of what the camera sees while it only shows a picture; none: it is where the player left it.</summary>
    CameraLastState? ViewBehindPicture { get; set; }

    /// <summary>None where the player hasn't been.</summary>
    CameraLastState? GetCameraLastState(string mapIndex);
}
