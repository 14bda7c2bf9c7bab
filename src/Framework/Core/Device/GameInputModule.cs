namespace BrindleCove.Framework.Core.Device;

/// <summary>Hears of the first touch of the screen, whatever lies under it.</summary>
public interface IScreenInteractionHandler
{
    /// <summary>Every frame while the touch lasts, before any pointer event.</summary>
    void ProcessTouch();

    /// <summary>Once, after the pointer events: a click may have discarded the touch.</summary>
    void ProcessTouchEnd();
}

/// <summary>Passes the touches of its scene on to the map.</summary>
public sealed class GameInputModule : Component, ITouchHook
{
    [Inject] private readonly IScreenInteractionHandler _screenInteractionHandler = null!;

    public void TouchHeld(Touch touch) => _screenInteractionHandler.ProcessTouch();
    public void TouchReleased(Touch touch) => _screenInteractionHandler.ProcessTouchEnd();

    protected override void OnEnable() => EventSystem.AddTouchHook(this);
    protected override void OnDisable() => EventSystem.RemoveTouchHook(this);
}
