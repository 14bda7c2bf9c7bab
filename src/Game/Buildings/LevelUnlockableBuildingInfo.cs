namespace BrindleCove.Game.Buildings;

/// <summary>What content says of every kind of building.</summary>
public class LevelUnlockableBuildingInfo : ITypedInfo
{
    public int Id { get; set; }

    /// <summary>The subtype of its map items.</summary>
    public string Type { get; set; } = "";
    public int UnlockLevel { get; set; }
    public string TranslationKey { get; set; } = "";
}
