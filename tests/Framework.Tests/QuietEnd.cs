namespace BrindleCove.Framework.Tests;

internal static class QuietEnd
{
    /// <summary>For tests that share a framework: whatever went wrong in one of them is said at its end.</summary>
    public static void EndWithoutErrors(this StartedFramework framework)
    {
        string[] errors = [.. framework.Game.Errors];
        framework.Dispose();
        Assert.Empty(errors);
    }
}
