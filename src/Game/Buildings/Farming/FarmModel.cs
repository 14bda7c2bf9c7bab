namespace BrindleCove.Game.Buildings.Farming;

/// <summary>One bed while the game runs.</summary>
public sealed class FarmModel
{
    public FarmState State { get; set; }
}
