namespace BrindleCove.Game.Buildings.Animals;

/// <summary>How it is with a place for an animal. The numbers are saved.</summary>
public enum AnimalState
{
    /// <summary>Nobody lives there.</summary>
    Empty = 0,

    /// <summary>Hungry.</summary>
    Waiting = 10,
    Producing = 20,
    ReadyToClaim = 30,

    /// <summary>It has given all it had, and says goodbye.</summary>
    Depleted = 40,
}
