using System.Numerics;
using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Input;

/// <summary>Touches, mouse and keys as they are in this frame.</summary>
public static class Input
{
    /// <summary>Always: the mouse counts as touch 0 while its left button is held.</summary>
    public static bool TouchSupported => true;

    /// <summary>Touches of this frame, those that end in it included.</summary>
    public static int TouchCount => State.Touches.Count;
    public static Touch GetTouch(int index) => State.Touches[index];

    /// <summary>The player has one in their hand: it has moved since a finger last touched the window.</summary>
    public static bool HasMouse => State.HasMouse;
    public static Vector2 MousePosition => State.MousePosition;
    public static bool ButtonDown(int button) => State.Buttons.Down(button);
    public static bool ButtonHeld(int button) => State.Buttons.Held(button);
    public static bool ButtonUp(int button) => State.Buttons.Up(button);

    public static bool KeyDown(Key key) => State.Keys.Down((int)key);
    public static bool KeyHeld(Key key) => State.Keys.Held((int)key);

    /// <summary>
    /// It went down while Control was held, or the command key of a Mac, and nobody was typing; Z also then. A key that stays down tells it
    /// again and again.
    /// </summary>
    public static bool KeyWithControl(Key key) => State.KeyWithControl == key;

    /// <summary>
    /// While it is true, nobody hears of touches and keys. Then they come one after the other, as if they had only just happened.
    /// </summary>
    public static bool IsOnHold { get => State.IsOnHold; set => State.IsOnHold = value; }

    /// <summary>Ends a hold early. Nobody ever hears what waited: it was meant for what the player saw before.</summary>
    public static void DropHold() => State.DropHold();

    /// <summary>As if the window had reported it. It counts from the next frame on.</summary>
    public static void Pretend(PlatformEvent happened) => State.Pretend(happened);

    private static InputSystem State => GameLoop.Current.Get<InputSystem>();
}
