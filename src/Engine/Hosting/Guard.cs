namespace BrindleCove.Engine.Hosting;

/// <summary>The border between the engine and what the game gives it to call: an error there is logged and stops nothing else.</summary>
internal static class Guard
{
    public static void Run(Action call, string during)
    {
        try
        {
            call();
        }
        catch (Exception error)
        {
            App.Log(error, during);
        }
    }

    /// <summary>For what is called by the thousand: it is only named if it fails.</summary>
    public static void Run<T>(T target, Action<T> call, Func<T, string> during)
    {
        try
        {
            call(target);
        }
        catch (Exception error)
        {
            App.Log(error, during(target));
        }
    }
}
