namespace BrindleCove.Game.Common.Access;

/// <summary>Decides who may use the makers' tools.</summary>
public interface IAccessController
{
    /// <summary>The player may use such tools at all.</summary>
    bool IsEligibleUser();

    bool IsCheatAllowed(string cheatType);
}
