namespace BrindleCove.Game.Common.Access;

[CheatType(CheatTypes.IN_GAME_OVERLAY)]
public sealed class InGameOverlayCheatAccessHandler : ICheatAccessHandler
{
    /// <summary>Off until the next start: the game looks as players see it.</summary>
    public bool Enabled { get; set; } = true;

    public bool CanAccess() => Enabled;
}
