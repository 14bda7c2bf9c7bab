namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>A furnace of still pictures; letters show that it sleeps.</summary>
public abstract class SpriteFurnaceBuildingItemBehaviour : FurnaceBuildingItemBehaviour
{
    // Set by the template, which may leave out either.
    public SceneObject? ReadyStage { get; set; }
    public SceneObject? CooldownStage { get; set; }

    public override void RefreshView()
    {
        if (IsRuin) return;
        CooldownStage?.SetActive(IsResting);
        ReadyStage?.SetActive(CooldownStage == null || !IsResting);
    }
}
