namespace BrindleCove.Game.Buildings.Restoration;

/// <summary>A building that begins as a ruin, or could: without stages it is whole from the start.</summary>
public class RestorableBuildingInfo : LevelUnlockableBuildingInfo
{
    /// <summary>One for each stage.</summary>
    public List<RestorationRequirement> RestorationRequirements { get; set; } = [];

    /// <summary>Played when everybody has seen it rise; none: a quest may have one.</summary>
    public string? SceneWhenWhole { get; set; }

    /// <summary>A bridge or stairs: one walks across it when it is whole.</summary>
    public bool NavigatableAfterRestoration { get; set; }
}
