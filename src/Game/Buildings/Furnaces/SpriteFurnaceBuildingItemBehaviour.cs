namespace BrindleCove.Game.Buildings.Furnaces;

/// <summary>A furnace of still pictures; one of them may show that it rests.</summary>
public abstract class SpriteFurnaceBuildingItemBehaviour : FurnaceBuildingItemBehaviour
{
    public SceneObject? ReadyStage { get; set; } // both are set by the template
    public SceneObject? CooldownStage { get; set; }

    public override void RefreshView()
    {
        if (IsRuin) return;
        CooldownStage?.SetActive(IsResting);
        ReadyStage?.SetActive(CooldownStage == null || !IsResting);
    }
}
