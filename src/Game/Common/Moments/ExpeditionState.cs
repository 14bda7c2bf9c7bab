namespace BrindleCove.Game.Common.Moments;

/// <summary>How far the player is with a map. The numbers stand in saves.</summary>
public enum ExpeditionState
{
    /// <summary>Nobody has spoken of it yet.</summary>
    None = 0,

    /// <summary>Opened by the story or an event, not yet visited.</summary>
    Activated = 1,
    Playing = 2,

    /// <summary>The player has moved on. It stays open, unless a setting closes it after a while.</summary>
    Completed = 3,

    /// <summary>Closed for good.</summary>
    Finished = 4,
}

public static class ExpeditionStates
{
    /// <summary>The player can go there.</summary>
    public static bool IsOpen(this ExpeditionState state) => state is not (ExpeditionState.None or ExpeditionState.Finished);

    /// <summary>The player can go there, and hasn't moved on yet.</summary>
    public static bool IsStillToPlay(this ExpeditionState state) => state is ExpeditionState.Activated or ExpeditionState.Playing;
}
