namespace BrindleCove.Game.Live.Cascades;

/// <summary>The features that feed cascades.</summary>
public static class CascadeFeatureConstants
{
    public const string CASCADE_SLOT_FEATURE = "Slot";
    public const string CASCADE_MERGE_FEATURE = "Merge";

    /// <summary>The reason for which a finished stage pays.</summary>
    public static int GetFeatureLogConstant(string featureType) => featureType switch
    {
        CASCADE_SLOT_FEATURE => LogConstants.SLOT_CASCADE_REWARD_EARNED,
        CASCADE_MERGE_FEATURE => LogConstants.MERGE_CASCADE_REWARD_EARNED,
        _ => LogConstants.CASCADE_REWARD_EARNED,
    };
}
