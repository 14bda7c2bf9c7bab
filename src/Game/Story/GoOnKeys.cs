namespace BrindleCove.Game.Story;

/// <summary>They lead on from speech, bubbles, title cards and last words, as a click anywhere does.</summary>
internal static class GoOnKeys
{
    public static bool IsAnyPressed => Input.KeyDown(Key.Space) || Input.KeyDown(Key.Enter) || Input.KeyDown(Key.Escape);
}
