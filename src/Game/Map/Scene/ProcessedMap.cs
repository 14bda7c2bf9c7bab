using System.Collections;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Scene;

/// <summary>The root of the map that is being played: its ground and its items.</summary>
public sealed class ProcessedMap : Component
{
    public GroundCollidersController GroundCollidersController { get; set; } = null!; // these three are set by the template
    public StaticItemsController StaticItemsController { get; set; } = null!;
    public MapItemsController MapItemsController { get; set; } = null!;

    public MapDefinitions MapDefinitions { get; set; } = null!; // set by whoever loads the map, right after it was made

    public bool IsTutorialMap => MapTypeHelper.IsTutorialMap(MapDefinitions.Index);
    public bool IsBaseMap => MapTypeHelper.IsBaseMap(MapDefinitions.Index);
    public bool IsExpeditionMap => MapTypeHelper.IsExpeditionMap(MapDefinitions.Index);
    public bool IsEventMap => MapTypeHelper.IsEventMap(MapDefinitions.Index);

    public IEnumerator Init()
    {
        GroundCollidersController.Init();
        yield return StaticItemsController.Init();
        yield return MapItemsController.Init();
    }

    public void Clear() => MapItemsController.Clear();
}
