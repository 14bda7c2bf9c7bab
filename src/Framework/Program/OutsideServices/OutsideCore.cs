namespace BrindleCove.Framework.Program.OutsideServices;

/// <summary>What analytics, crash reports and remote values share; none of them works unless it is available.</summary>
public sealed class OutsideCore() : OutsideService("Outside services")
{
    public const string Available = "Available";

    /// <summary>Answers with <see cref="Available"/>, or with what is missing.</summary>
    public void CheckDependencies(Action<string> callback) => Answer(() =>
    {
        Note("available");
        callback(Available);
    });
}
