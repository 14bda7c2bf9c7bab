namespace BrindleCove.Backend;

/// <summary>
/// For whoever has started the game or its backend from a terminal. That may have closed, or the disk that keeps its words may be full:
/// both go on.
/// </summary>
public static class Terminal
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
