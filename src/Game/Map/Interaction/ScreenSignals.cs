namespace BrindleCove.Game.Map.Interaction;

/// <summary>A finger is on the screen. Comes every frame as long as it is, also for the two that the mouse wheel stands for.</summary>
public sealed record AnyScreenInteractionStartedSignal(Vector2 TouchedPos);

/// <summary>A finger has left the screen, whatever it did there. It may be one of the two of the wheel.</summary>
/// <param name="TouchedPos">Of an earlier touch while <see cref="ScreenInteractionHandler.LockBin"/> holds a name.</param>
public sealed record AnyScreenInteractionSignal(Vector2 TouchedPos);

/// <summary>A finger has left the screen, and nobody has used that touch for themselves.</summary>
/// <param name="IsPointerOverUI">It was lifted over the interface.</param>
/// <param name="TouchedPos">In pixels.</param>
public sealed record ScreenInteractionSignal(bool IsPointerOverUI, Vector2 TouchedPos);
