namespace BrindleCove.Game.Common.Access;

/// <summary>What the makers' tools are kept apart by.</summary>
public static class CheatTypes
{
    public const string IN_GAME_OVERLAY = "In Game Overlay";
}
