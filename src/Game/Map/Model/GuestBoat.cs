namespace BrindleCove.Game.Map.Model;

/// <summary>A rowing boat that lies beside an island while the story speaks of who has come with it.</summary>
public sealed class GuestBoat
{
    /// <summary>It is there as soon as this quest begins.</summary>
    public int ComesForQuest { get; set; }

    /// <summary>Once this one is done, its owner has found a better place for it.</summary>
    public int LeavesAfterQuest { get; set; }

    /// <summary>Its place, in cells.</summary>
    public float X { get; set; }
    public float Y { get; set; }
}
