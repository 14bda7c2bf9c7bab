/*
 * Plays particle effects on the map and gives them back to their template's pool after a while.
 * The three named effects and the overload for map positions all end in the CreateFX that takes a
 * world position, which spawns, scales, plays and later despawns.
 */
namespace BrindleCove.Game.Map.Clearing;

/// <inheritdoc cref="IMapFxManager"/>
public sealed class MapFxManager : Component, IMapFxManager
{
    private const float DESPAWN_AFTER = 2;

    /// <summary>
    /// Read anew at each call, so a template set later applies from the next effect on.
    /// </summary>
    public Template<ParticleEmitter> ClearStoneFx { get; set; } = ClearingEffects.Dust;
    public Template<ParticleEmitter> RestoreBuildingFx { get; set; } = ClearingEffects.Sparkles;
    public Template<ParticleEmitter> AnimalPurchaseFx { get; set; } = ClearingEffects.Stars;

    public void CreateClearStoneFX(Vector2 mapPosition, float sizeMultiplier) =>
        CreateFX(ClearStoneFx, mapPosition, sizeMultiplier, DESPAWN_AFTER);
    public void CreateRestoreBuildingFX(Vector2 mapPosition, float sizeMultiplier) =>
        CreateFX(RestoreBuildingFx, mapPosition, sizeMultiplier, DESPAWN_AFTER);
    public void CreateAnimalPurchaseFX(Vector2 mapPosition, float sizeMultiplier) =>
        CreateFX(AnimalPurchaseFx, mapPosition, sizeMultiplier, DESPAWN_AFTER);

    /// <summary>
    /// The map lies flat in the world: its Y becomes the world's Z and the height is 0, so (3, 5)
    /// turns into (3, 0, 5).
    /// </summary>
    public void CreateFX(Template<ParticleEmitter> template, Vector2 mapPosition, float scale, float despawnTime) =>
        CreateFX(template, new Vector3(mapPosition.X, 0, mapPosition.Y), scale, despawnTime);

    public void CreateFX(Template<ParticleEmitter> template, Vector3 worldPosition, float scale, float despawnTime)
    {
        // The pool is made at the first use and must exist before Spawn takes from it.
        if (!template.HasPool) template.PreparePool(keepAcrossScenes: false);
        var effect = template.Spawn(Transform, worldPosition);
        // A pooled effect may have been shown at another size before, so the scale is set each
        // time.
        effect.Scale = scale;
        effect.Play();
        // Keeps hold of the template it was spawned from, so the effect returns to the right pool
        // even if the property has changed meanwhile.
        Tween.Delay(despawnTime, () => template.Despawn(effect)).Unscaled().On(effect);
    }
}
