namespace BrindleCove.Support;

/// <summary>
/// For what other threads do. On a busy machine they take any time, so a test only gives up where nothing will come any more.
/// </summary>
public static class Patience
{
    public static TimeSpan Longest { get; } = TimeSpan.FromMinutes(5);

    /// <summary>Asks again and again, and lets others work in between.</summary>
    public static void Until(Func<bool> condition, string what)
    {
        if (!SpinWait.SpinUntil(condition, Longest))
            throw new TimeoutException($"After {Longest.TotalMinutes:0} minutes still not: {what}");
    }
}
