namespace BrindleCove.Game.Common.Access;

/// <summary>Says whether one type of tools is open; it carries a <see cref="CheatTypeAttribute"/>.</summary>
public interface ICheatAccessHandler
{
    bool CanAccess();
}
