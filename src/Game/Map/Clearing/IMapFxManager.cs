namespace BrindleCove.Game.Map.Clearing;

/// <summary>
/// Short effects on the map. They go by themselves. A map position counts in cells, as the middle of an item's rectangle does.
/// </summary>
public interface IMapFxManager
{
    void CreateClearStoneFX(Vector2 mapPosition, float sizeMultiplier);
    void CreateRestoreBuildingFX(Vector2 mapPosition, float sizeMultiplier);
    void CreateAnimalPurchaseFX(Vector2 mapPosition, float sizeMultiplier);
    void CreateFX(Template<ParticleEmitter> template, Vector3 worldPosition, float scale, float despawnTime);
    void CreateFX(Template<ParticleEmitter> template, Vector2 mapPosition, float scale, float despawnTime);
}
