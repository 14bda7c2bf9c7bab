namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>How it is with a tree bed. The numbers are saved.</summary>
public enum TreeFarmState
{
    Empty = 0,

    /// <summary>Thirsty.</summary>
    Waiting = 10,
    Producing = 20,
    ReadyToClaim = 30,

    /// <summary>It has borne all its fruit.</summary>
    Depleted = 40,
}
