namespace BrindleCove.Game.Common.Access;

/// <summary>Switches one type of tools on and off; it carries a <see cref="CheatTypeAttribute"/>.</summary>
public interface ICheatAccessHandler
{
    bool CanAccess();
}
