namespace BrindleCove.Game.Buildings.Plants;

/// <summary>All pictures of one plant in one bed, below it an object for each stage of its life.</summary>
public sealed class FarmItemRoot : Component
{
    /// <summary>Which plant it is.</summary>
    public int SubType { get; set; }

    public int GetSubType() => SubType;

    /// <summary>Only this stage is seen.</summary>
    public void Show(string stage)
    {
        foreach (var child in Transform.Children) child.Object.SetActive(child.Object.Name == stage);
    }
}
