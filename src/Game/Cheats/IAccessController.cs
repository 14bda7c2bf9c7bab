namespace BrindleCove.Game.Cheats;

/// <summary>Decides who may use the makers' tools.</summary>
public interface IAccessController
{
    bool IsCheatAllowed(string cheatType);
}
