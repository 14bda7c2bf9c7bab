namespace BrindleCove.MergeGame.Definitions;

/// <summary>A chain: two equal things of one step make one of the next.</summary>
public sealed class TileRecipeData
{
    public int Id { get; set; }
    public string TemplateName { get; set; } = "";

    /// <summary>Definitions, from the first step on.</summary>
    public List<int> TileEvolveStepIds { get; set; } = [];
}
