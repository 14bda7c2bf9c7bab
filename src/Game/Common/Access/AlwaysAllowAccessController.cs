namespace BrindleCove.Game.Common.Access;

/// <summary>Opens all tools to everybody. Bound by none of our builds: for one that is only ever used by makers.</summary>
public sealed class AlwaysAllowAccessController : IAccessController
{
    public bool IsEligibleUser() => true;
    public bool IsCheatAllowed(string cheatType) => true;
}
