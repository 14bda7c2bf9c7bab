namespace BrindleCove.Game.Map.Model;

/// <summary>
/// Where the player's ship lies beside an island, in cells. At home, where she has her own berth, it is the place of the little boat.
/// </summary>
public sealed class Mooring
{
    public float X { get; set; }
    public float Y { get; set; }

    /// <summary>She comes along the coast from the right; otherwise from the upper left.</summary>
    public bool FromEast { get; set; }

    /// <summary>She throws a shadow there. Elsewhere the water mirrors her.</summary>
    public bool OnIce { get; set; }
}
