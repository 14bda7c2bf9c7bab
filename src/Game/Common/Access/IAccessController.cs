namespace BrindleCove.Game.Common.Access;

/// <summary>Decides who may use the makers' tools.</summary>
public interface IAccessController
{
    bool IsCheatAllowed(string cheatType);
}
