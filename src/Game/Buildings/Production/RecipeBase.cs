namespace BrindleCove.Game.Buildings.Production;

/// <summary>How one kind of goods comes into being, wherever that is.</summary>
public abstract class RecipeBase
{
    /// <summary>The resource item.</summary>
    public int Product { get; set; }
    public int ProductAmount { get; set; }
    public int TimeInSeconds { get; set; }
    public int UnlockLevel { get; set; }
    public List<int> RequiredQuestIds { get; set; } = [];
    public List<int> RequiredEventQuestIds { get; set; } = [];
}
