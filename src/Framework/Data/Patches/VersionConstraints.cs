namespace BrindleCove.Framework.Data.Patches;

/// <summary>Which versions of the game may still be played. The names are those of the server setting.</summary>
public sealed class VersionConstraints
{
    public string? minVer { get; set; }
    public List<string> forbiddenVer { get; set; } = [];
    public List<ConditionedVersionConstraint> conditionedVersionConstraints { get; set; } = [];
}

/// <summary>A version that players above a level may not play any more.</summary>
public sealed class ConditionedVersionConstraint
{
    public string? version { get; set; }

    /// <summary>The highest level that still may.</summary>
    public int minLevel { get; set; }
}
