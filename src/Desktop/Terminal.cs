namespace BrindleCove.Desktop;

/// <summary>
/// For whoever has started the game from a terminal. That may have closed, or the disk that keeps its words may be full: the game goes on.
/// </summary>
internal static class Terminal
{
    public static void Tell(string what) => Try(() => Console.WriteLine(what));
    public static void Complain(string what) => Try(() => Console.Error.WriteLine(what));

    private static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // There is nobody left to tell.
        }
    }
}
