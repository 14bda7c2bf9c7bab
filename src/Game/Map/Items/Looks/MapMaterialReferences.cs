namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>How items are drawn. These are copies for the map alone: whoever changes one changes nothing elsewhere.</summary>
public sealed class MapMaterialReferences : Component
{
    /// <summary>Tall, medium and short shapes, and all others.</summary>
    private const int FoggyKinds = 4;

    public Material SpriteMaterial { get; private set; } = null!; // all of them set by OnCreate
    public Material OutlineSpriteMaterial { get; private set; } = null!;

    // Nobody draws with these two today: the chosen bed is shown by a light on the ground.
    public Material FarmOutlineSpriteMaterial { get; private set; } = null!;
    public Material FarmGlowSpriteMaterial { get; private set; } = null!;

    public Material[] FoggySpriteMaterials { get; private set; } = [];
    public Material ClearQueueMaterial { get; private set; } = null!;
    public Material ChestShineMaterial { get; private set; } = null!;
    public Material RemoveMaterial { get; private set; } = null!;

    // Nobody draws with it today: each picture of the world says itself whether the wind moves it.
    public Material WindMaterial { get; private set; } = null!;
    public bool WindMaterialEnabled { get; set; } = true;

    protected override void OnCreate()
    {
        SpriteMaterial = Copy("Plain");
        OutlineSpriteMaterial = Copy("Outline");
        FarmOutlineSpriteMaterial = Copy("Outline");
        FarmGlowSpriteMaterial = Copy("Glow");
        FoggySpriteMaterials = [.. Enumerable.Range(0, FoggyKinds).Select(_ => Copy("Foggy"))];
        ClearQueueMaterial = Copy("ClearQueue");
        ChestShineMaterial = Copy("Shine");
        RemoveMaterial = Copy("Remove");
        WindMaterial = Copy("Wind");
    }

    private static Material Copy(string name) => Material.Get(name).Copy();
}
