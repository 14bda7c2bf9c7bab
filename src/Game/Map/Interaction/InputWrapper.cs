using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>The fingers as the map sees them. The mouse is a finger, and its wheel is two of them.</summary>
public sealed class InputWrapper
{
    /// <summary>As a share of the screen's height.</summary>
    private const float LongestTap = 0.05f;

    private readonly Vector2[] _pinchPositions = new Vector2[2];

    public int GetTouchCount() => Input.TouchCount;
    public bool IsSingleTouching() => Input.TouchCount == 1;
    public bool IsTouchBegan() => InputHelper.NewTouch != null;
    public bool IsTouchEnded() => Input.TouchCount > 0 && Input.GetTouch(0).IsOver;

    /// <summary>Nobody has let go: the window was lost.</summary>
    public bool IsTouchCanceled() => Input.TouchCount > 0 && Input.GetTouch(0).Phase == TouchPhase.Canceled;

    /// <summary>Where the first finger is, in pixels; (0, 0) without one.</summary>
    public Vector2 GetTouchPosition() => Input.TouchCount > 0 ? Input.GetTouch(0).Position : Vector2.Zero;

    /// <summary>The finger that came down there wants to move the island, even if that can't go there.</summary>
    public bool HasMovedFrom(Vector2 start) => Vector2.Distance(start, GetTouchPosition()) > LongestTap * Screen.Size.Y;

    /// <summary>Of the finger that came down there: neither a second one nor the loss of the window is a click.</summary>
    public bool IsClickAt(Vector2 start) => GetTouchCount() < 2 && !IsTouchCanceled() && !HasMovedFrom(start);

    public bool IsPinching() => Input.TouchCount == 2;

    /// <summary>Ask this and the next two only while <see cref="IsPinching"/> holds.</summary>
    public bool IsPinchBegan() => Input.GetTouch(1).Phase == TouchPhase.Began;
    public bool IsPinchDragging() => IsHeld(Input.GetTouch(0)) && IsHeld(Input.GetTouch(1));
    public bool IsPinchEnded() => Input.GetTouch(1).IsOver;

    /// <summary>The wheel begins to turn, or two fingers to pinch on a trackpad. That may be over two frames later.</summary>
    public bool IsWheelTurned() => IsWheel() && IsPinchBegan();

    /// <summary>The two fingers are those of the wheel or of a trackpad.</summary>
    public bool IsWheel() => IsPinching() && Input.GetTouch(1).IsOfPinch;

    /// <summary>Of both fingers. The array is used again.</summary>
    public Vector2[] GetPinchPositions()
    {
        for (var i = 0; i < 2; i++) _pinchPositions[i] = i < Input.TouchCount ? Input.GetTouch(i).Position : Vector2.Zero;
        return _pinchPositions;
    }

    /// <summary>Any finger lies over the interface; without one, the mouse does.</summary>
    public bool IsPointerOverUI()
    {
        for (var i = 0; i < Input.TouchCount; i++)
        {
            if (EventSystem.IsOverUi(Input.GetTouch(i).Id)) return true;
        }

        return Input.TouchCount == 0 && EventSystem.TopUiAt(Input.MousePosition) != null;
    }

    public SceneObject? GetCurrentSelectedUIObject() => EventSystem.Selected.Alive();
    public SceneObject? GetUIObjectForScreenPos(float x, float y) => EventSystem.TopUiAt(new(x, y));

    private static bool IsHeld(Touch touch) => touch.Phase is TouchPhase.Moved or TouchPhase.Stationary;
}
