using System.Collections;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;

namespace BrindleCove.Game.Map.Scene;

/// <summary>The scenery of the map: its painted ground, and what on it answers a touch.</summary>
public sealed class StaticItemsController : Component
{
    [Inject] private readonly StaticItemAtlasManager _staticItemAtlasManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;

    public ProcessedMap ProcessedMap { get; set; } = null!; // both set by the template
    public GroundPicture GroundPicture { get; set; } = null!;
    public List<StaticItemCollider> Colliders { get; } = [];

    public IEnumerator Init()
    {
        yield return _staticItemAtlasManager.CacheAtlases(this);
        foreach (var item in Colliders) item.Init(_mapInteractionManager);
    }
}
