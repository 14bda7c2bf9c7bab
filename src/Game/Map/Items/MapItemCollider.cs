using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Map.Items;

/// <summary>Where a map item can be touched.</summary>
public sealed class MapItemCollider : Component, IPointerDown, IPointerUp, IDrag, IPointerHeld
{
    private IMapInteractionManager? _mapInteractionManager;

    public MapItem MapItem { get; set; } = null!; // set by whoever builds the item

    /// <summary>On the same object.</summary>
    public PolygonCollider MeshCollider { get; set; } = null!;

    public void Init(IMapInteractionManager mapInteractionManager) => _mapInteractionManager = mapInteractionManager;

    public void OnPointerDown(PointerEvent e)
    {
        if (e.Hit == Object) _mapInteractionManager?.OnMapItemTouchBegin(MapItem);
    }

    public void OnPointerUp(PointerEvent e) => _mapInteractionManager?.OnMapItemTouchEnd(MapItem);

    public void OnDrag(PointerEvent e)
    {
        if (e.Hit == Object && !IsHeldInPlace) _mapInteractionManager?.OnMapItemTouchDrag(MapItem);
    }

    /// <summary>Their press counts wherever the finger is.</summary>
    public void OnPointerHeld(PointerEvent e)
    {
        if (IsHeldInPlace) _mapInteractionManager?.OnMapItemTouchDrag(MapItem);
    }

    internal void SetEnabled(bool isEnabled)
    {
        if (MeshCollider.IsAlive()) MeshCollider.Enabled = isEnabled;
    }

    /// <summary>The middle of the box around its outline, in the space of the item.</summary>
    internal Vector3 GetLocalCenter() => GetLocalBox().Center;

    /// <summary>The box around its outline. Its middle is seen from the item, its size is that of the outline.</summary>
    internal (Vector3 Center, Vector2 Size) GetLocalBox()
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var vertex in MeshCollider.Vertices) (low, high) = (Vector2.Min(low, vertex), Vector2.Max(high, vertex));
        return (MapItem.Transform.ToLocal(Transform.ToWorld(new((low + high) / 2, 0))), high - low);
    }

    /// <summary>The box around its outline as the camera sees it, in pixels.</summary>
    internal Rect GetScreenBox(Camera camera) => camera.PlaceOf(MeshCollider);

    private bool IsHeldInPlace => MapItem.Definition.ItemType.IsHeldInPlace();
}
