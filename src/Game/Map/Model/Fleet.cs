namespace BrindleCove.Game.Map.Model;

/// <summary>Boats that lie beside an island for good once a quest has brought them.</summary>
public sealed class Fleet
{
    public int ComesWithQuest { get; set; }

    /// <summary>In the order in which they come. Each leaves room for ships that sail in and out.</summary>
    public List<Vector2I> Berths { get; set; } = [];
}
