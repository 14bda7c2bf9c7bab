namespace BrindleCove.Framework.Program.OutsideServices;

/// <summary>What a platform's store needs before it can start.</summary>
public sealed class OutsideGaming() : OutsideService("Gaming services")
{
    /// <param name="environment">Whether players are meant or testers.</param>
    /// <param name="finished">Called also if it went wrong: a store finds out by itself.</param>
    public void Start(string environment, Action finished) => Answer(() =>
    {
        Note("started for " + environment);
        finished();
    });
}
