using BrindleCove.Game.Map.Clearing;

namespace BrindleCove.Tools.Designer.Idle.Economy;

/// <summary>No dust, whatever is cleared or mended.</summary>
public sealed class MapDesignerMapFxManager : Component, IMapFxManager
{
    public void CreateClearStoneFX(Vector2 mapPosition, float sizeMultiplier) { }
    public void CreateRestoreBuildingFX(Vector2 mapPosition, float sizeMultiplier) { }
    public void CreateAnimalPurchaseFX(Vector2 mapPosition, float sizeMultiplier) { }
    /// <summary>
    /// The template is not touched, whichever of the two kinds of position comes with it.
    /// </summary>
    public void CreateFX(Template<ParticleEmitter> template, Vector3 worldPosition, float scale, float despawnTime) { }
    public void CreateFX(Template<ParticleEmitter> template, Vector2 mapPosition, float scale, float despawnTime) { }
}
