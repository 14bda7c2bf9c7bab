namespace BrindleCove.Game.Map.Cameras;

/// <summary>The finger has moved the camera. Once for each touch, or twice if that stops a view that was still moving.</summary>
public sealed record CameraDragStartedWithTouchSignal;

/// <summary>In each frame in which the player holds a key that moves the view or zooms.</summary>
public sealed record CameraMovedWithKeysSignal;

/// <summary>Two fingers, or the wheel, begin to zoom.</summary>
public sealed record CameraZoomStartedSignal;

/// <param name="CameraOrthographicSize">Half the visible height in units.</param>
public sealed record CameraOrthographicSizeChangedSignal(float CameraOrthographicSize);

/// <summary>A still picture begins to cover the map.</summary>
public sealed record CameraFreezeStarted;

/// <summary>Only the picture is drawn from here on.</summary>
public sealed record CameraFreezeCompleted;

/// <summary>The map is drawn again, and the picture fades.</summary>
public sealed record CameraUnfreezeStarted;

/// <summary>The picture has gone, or the map is frozen again before it had.</summary>
public sealed record CameraUnfreezeCompleted;
