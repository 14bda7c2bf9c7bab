namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>Why the window of a furnace can't be closed just now.</summary>
public static class FurnacePopupLockConstants
{
    /// <summary>A prize is won, but not taken yet.</summary>
    public const string REWARD_STATE_SHOW_NEEDED_LOCK = "RewardStateShowNeeded";

    /// <summary>The bar is on its way.</summary>
    public const string REWARD_BAR_TWEEN_LOCK = "REWARD_BAR_TWEEN_LOCK";
}
