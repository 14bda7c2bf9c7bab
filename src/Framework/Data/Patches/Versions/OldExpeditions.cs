namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>How far a player has come with an island, by the numbers in the save.</summary>
internal static class OldExpeditions
{
    public const int EXPEDITION_ACTIVATED_STATE = 1;
    public const int EXPEDITION_PLAYING_STATE = 2;
    public const int EXPEDITION_COMPLETED_STATE = 3;
    public const int EXPEDITION_FINISHED_STATE = 4;
}
