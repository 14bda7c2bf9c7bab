namespace BrindleCove.Backend.Storage;

internal static class ClockSeconds
{
    /// <summary>Since 1970, as the store and the game count them.</summary>
    public static long Seconds(this TimeProvider clock) => clock.GetUtcNow().ToUnixTimeSeconds();
}
