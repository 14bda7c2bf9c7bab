namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The numbers stand in saves.</summary>
public enum FarmState
{
    Empty = 0,
    Producing = 10,
    Complete = 20,
}
