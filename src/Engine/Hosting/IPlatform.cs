using System.Numerics;
using BrindleCove.Engine.Input;
using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Hosting;

/// <summary>The window and the machine around it.</summary>
public interface IPlatform
{
    /// <summary>Moves everything that happened since the last call into the list, oldest first.</summary>
    void CollectEvents(List<PlatformEvent> into);

    Vector2I Size { get; }
    float Dpi { get; }
    bool FullScreen { get; set; }

    /// <summary>The mouse lies over something that can be pressed, or no longer does.</summary>
    void PointWithHand(bool on);
    void Minimize();

    /// <summary>The player has to see the window, also if it is minimised or lies behind others.</summary>
    void ComeForward();
    void KeepAwake();
    void OpenUrl(string url);
    void Copy(string text);
    string? Paste();

    /// <summary>Text fields need it: on some machines a keyboard appears.</summary>
    void TypeText(bool on, Rect field);

    /// <summary>The desktop shows reminders. The first question may lead to one to the player.</summary>
    bool CanRemind { get; }

    /// <summary>
    /// Each is shown at its time, also while the game is paused, unless the player has the game in front of them. Takes the place of the
    /// last plan.
    /// </summary>
    void PlanReminders(IReadOnlyList<PlannedReminder> reminders);

    DeviceFacts Device { get; }
}

/// <summary>Something the window reports. Positions are pixels from the bottom left.</summary>
public abstract record PlatformEvent
{
    /// <summary>The mouse is pointer 0, fingers count from 1.</summary>
    public sealed record Pointer(int Id, TouchPhase Phase, Vector2 Position) : PlatformEvent;
    public sealed record MouseMoved(Vector2 Position) : PlatformEvent;
    public sealed record MouseButton(int Button, bool Down, Vector2 Position) : PlatformEvent;

    /// <param name="Notches">As the player's desktop scrolls lists.</param>
    /// <param name="Position">Of the mouse.</param>
    /// <param name="IsReversed">There lists follow the fingers: the hand has moved the other way.</param>
    public sealed record Wheel(Vector2 Notches, Vector2 Position, bool IsReversed = false) : PlatformEvent;

    /// <summary>Two fingers on a trackpad. Above 1 they have parted since the last event.</summary>
    public sealed record Pinch(float Scale, Vector2 Position, TouchPhase Phase) : PlatformEvent;
    public sealed record KeyChanged(Key Key, bool Down, bool Repeated, bool Control) : PlatformEvent;
    public sealed record TextTyped(string Text) : PlatformEvent;
    public sealed record TextEditing(string Text) : PlatformEvent;
    public sealed record Paused(bool On) : PlatformEvent;
    public sealed record Focused(bool On) : PlatformEvent;
    public sealed record QuitRequested : PlatformEvent;
}

/// <summary>Something to tell the player while they do something else.</summary>
/// <param name="When">By the machine's clock, UTC.</param>
public sealed record PlannedReminder(DateTime When, string Title, string Text);

/// <summary>What is known of the machine. 0 and "" where nobody says.</summary>
/// <param name="Language">With its script or country, if the player has chosen one: "de-AT", "zh-Hant-TW".</param>
public sealed record DeviceFacts(
    string Model, string System, int MemoryMegabytes, int ProcessorCount, string Graphics, string Language);
