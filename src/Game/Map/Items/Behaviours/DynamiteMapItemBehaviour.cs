namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>A keg that somebody has left on the map: how far it reaches, and how much it can do.</summary>
public sealed class DynamiteMapItemBehaviour : MapItemBehaviour
{
    public DynamiteData DynamiteData { get; set; } = new();

    public override void Init() { }

    /// <summary>A keg without this behaviour is as strong as the player's own dynamite.</summary>
    public static DynamiteData Of(MapItem keg) => keg.GetMapItemBehaviour<DynamiteMapItemBehaviour>()?.DynamiteData ?? new(-1, -1);
}

public sealed record DynamiteData(int ExplosionRadius = 3, int ExplosionEnergyValue = 500);
