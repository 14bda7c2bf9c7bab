namespace BrindleCove.Support.Headless;

/// <summary>
/// The first game of a process has the code translated that all of them need. Others that began beside it would stop at the same
/// methods, one after the other, and hold it up: eight took twice as long as one.
/// </summary>
internal static class FirstStart
{
    private static readonly Lock Alone = new();
    private static bool _isOver;

    public static void Pass(Action start)
    {
        lock (Alone)
        {
            if (!_isOver)
            {
                start();
                _isOver = true;
                return;
            }
        }

        start();
    }
}
