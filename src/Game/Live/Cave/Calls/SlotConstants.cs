namespace BrindleCove.Game.Live.Cave.Calls;

/// <summary>What opens the cave.</summary>
public static class SlotConstants
{
    /// <summary>A setting: the player's level.</summary>
    public const string SLOT_BUILDING_UNLOCK_LEVEL_KEY = "MysteriousCave.UnlockLevel";

    /// <summary>A remote value: whether it is switched on.</summary>
    public const string SLOT_REMOTE_LOCK_KEY = "slot_game_enabled";
}
