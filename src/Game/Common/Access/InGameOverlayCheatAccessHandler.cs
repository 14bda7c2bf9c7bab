namespace BrindleCove.Game.Common.Access;

[CheatType(CheatTypes.IN_GAME_OVERLAY)]
public sealed class InGameOverlayCheatAccessHandler : ICheatAccessHandler
{
    /// <summary>Off: the game looks as players see it. Nothing keeps that, so the next start begins with it on.</summary>
    public bool Enabled { get; set; } = true;

    public bool CanAccess() => Enabled;
}
