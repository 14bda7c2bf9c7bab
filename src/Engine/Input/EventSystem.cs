using System.Numerics;
using BrindleCove.Engine.Hosting;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Input;

/// <summary>What the pointers meet in the interface. While pointer events run, what lies under a touch is that from before them.</summary>
public static class EventSystem
{
    /// <summary>As a share of the screen's height: no hand is quite still while it clicks.</summary>
    public const float Trembling = 0.015f;

    /// <summary>The control that was pressed last, or selected by code; none after a press on anything else.</summary>
    public static SceneObject? Selected => Pointers.Selected;

    /// <summary>
    /// What has the Enter key: a field to write in, or what was selected by code. Not a button after a click, or the key would press it
    /// again.
    /// </summary>
    public static SceneObject? Focused => Pointers.Focused;

    public static void Select(SceneObject? target) => Pointers.Select(target);

    /// <summary>Whether the touch lies over a picture or text that takes touches.</summary>
    public static bool IsOverUi(int touchId) => Pointers.IsOverUi(touchId);

    public static SceneObject? TopUiAt(Vector2 pixels) => Pointers.TopUiAt(pixels);

    /// <summary>Adds everything under the point, the front one first.</summary>
    public static void AllUiAt(Vector2 pixels, List<SceneObject> into) => Pointers.AllUiAt(pixels, into);

    public static void AddTouchHook(ITouchHook hook) => Pointers.AddHook(hook);
    public static void RemoveTouchHook(ITouchHook hook) => Pointers.RemoveHook(hook);

    /// <summary>Asked about each touch of the world; none: the front thing is touched.</summary>
    public static IAimAid? AimAid
    {
        get => Pointers.AimAid;
        set => Pointers.AimAid = value;
    }

    private static PointerSystem Pointers => GameLoop.Current.Get<PointerSystem>();
}
