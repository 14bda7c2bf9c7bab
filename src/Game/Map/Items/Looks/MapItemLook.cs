using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>The renderers of one item and the view they are in.</summary>
internal sealed class MapItemLook
{
    private const float FadeSeconds = 1;

    /// <summary>Shapes that show through the fog lie above all of its pieces.</summary>
    private const int OrderAboveFog = 1000;

    /// <summary>Before all other items.</summary>
    private const int OrderOfMarked = 1_000_000;

    private readonly HashSet<Renderer> _plants = [];
    private Material? _normalViewMaterial;
    private Material? _foggyViewMaterial;
    private Material? _clearQueueViewMaterial;
    private Material? _removeViewMaterial;
    private bool _isWaiting;
    private int _baseSortingValue;

    public List<Renderer> Renderers { get; } = new(1);
    public List<Renderer> Shadows { get; } = new(1);
    public MapItemViewState State { get; private set; }

    /// <summary>Before all other items, as long as it is marked.</summary>
    public bool IsInFront { get; private set; }

    /// <summary>Where somebody is drawn who stands in front of it meanwhile.</summary>
    /// <param name="value">Their own place in the order.</param>
    public int OrderBefore(int value) => OrderOfMarked + Renderers.Count + value - _baseSortingValue;

    public void TakeMaterials(MapMaterialReferences materials, MapItemType itemType, int foggySpriteIndex)
    {
        var shines = itemType is MapItemType.Chest or MapItemType.SpecialChest or MapItemType.DynamicChest;
        _normalViewMaterial = shines ? materials.ChestShineMaterial : materials.SpriteMaterial;
        _foggyViewMaterial = materials.FoggySpriteMaterials[Math.Clamp(foggySpriteIndex, 0, materials.FoggySpriteMaterials.Length - 1)];
        _clearQueueViewMaterial = materials.ClearQueueMaterial;
        _removeViewMaterial = materials.RemoveMaterial;
    }

    /// <summary>Grows on the item from now on.</summary>
    public void AddPlant(SpriteRenderer plant)
    {
        Renderers.Add(plant);
        _plants.Add(plant);
        plant.Material = _normalViewMaterial;
    }

    public void SetNormal() => Show(MapItemViewState.Normal, _normalViewMaterial, Color.White, Color.White);
    public void SetGhost() => Show(MapItemViewState.Ghost, _normalViewMaterial, MapConstants.GhostColor, MapConstants.GhostColor);
    public void SetFoggy() => Show(MapItemViewState.Foggy, _foggyViewMaterial, Color.White, MapConstants.GhostColor);
    public void SetRemoving() => Show(MapItemViewState.Removing, _removeViewMaterial, Color.White, Color.White);

    public void SetTransparent()
    {
        Show(MapItemViewState.Normal, _clearQueueViewMaterial, Color.White, Color.White);
        _isWaiting = true;
    }

    /// <summary>As it was before somebody gave it another material.</summary>
    public void Refresh()
    {
        if (State == MapItemViewState.Ghost) SetGhost();
        else if (State == MapItemViewState.Foggy) SetFoggy();
        else if (State == MapItemViewState.Removing) SetRemoving();
        else if (_isWaiting) SetTransparent();
        else SetNormal();
    }

    public void Reset()
    {
        State = MapItemViewState.Normal;
        foreach (var renderer in Existing(Renderers)) Tint(renderer, Color.White, Color.White);
        ShowShadows(Color.White);
    }

    public void FadeZeroToGhost() =>
        Fade(MapItemViewState.Ghost, MapConstants.TransparentColor, MapConstants.TransparentColor, MapConstants.GhostColor);

    // Particles have no ghost to begin from.
    public void FadeGhostToNormal() => Fade(MapItemViewState.Normal, MapConstants.GhostColor, MapConstants.TransparentColor, Color.White);

    public void FadeZeroToNormal() =>
        Fade(MapItemViewState.Normal, MapConstants.TransparentColor, MapConstants.TransparentColor, Color.White);

    public void SetMaterial(Material? material)
    {
        foreach (var renderer in Existing(Renderers))
        {
            if (renderer is SpriteRenderer) renderer.Material = material;
        }
    }

    /// <param name="outline">Drawn with that until the next view.</param>
    /// <param name="isInFront">The player is pointed at it, so they must see it, whatever stands in front of it.</param>
    public void Mark(Material outline, bool isInFront)
    {
        SetMaterial(outline);
        IsInFront = isInFront;
        RefreshSortings(_baseSortingValue);
    }

    public void SetActive(bool isActive)
    {
        foreach (var renderer in Existing(Renderers)) renderer.Enabled = isActive;
        foreach (var shadow in Existing(Shadows)) shadow.Enabled = isActive && State != MapItemViewState.Foggy;
    }

    public void RefreshSortings(int baseSortingValue)
    {
        _baseSortingValue = baseSortingValue;
        var (layer, order) = State == MapItemViewState.Foggy ? (MapLayers.Cloud, OrderAboveFog)
            : (MapLayers.MapItem, IsInFront ? OrderOfMarked : baseSortingValue);
        for (var i = 0; i < Renderers.Count; i++)
        {
            if (!Renderers[i].IsAlive()) continue;
            Renderers[i].SortingLayer = layer;
            // A bed has many plants and stages: counted on, they would reach over the things in front of it. Their age sorts them.
            Renderers[i].Order = _plants.Contains(Renderers[i]) ? order : order + i;
        }
    }

    private void Show(MapItemViewState state, Material? material, Color spriteColor, Color otherColor)
    {
        (State, _isWaiting) = (state, false);
        foreach (var renderer in Existing(Renderers))
        {
            Tint(renderer, spriteColor, otherColor);
            if (renderer is SpriteRenderer) renderer.Material = material;
        }

        ShowShadows(state == MapItemViewState.Ghost ? MapConstants.GhostColor : Color.White);
        if (!IsInFront) return;
        IsInFront = false;
        RefreshSortings(_baseSortingValue);
    }

    private void Fade(MapItemViewState state, Color from, Color particlesFrom, Color to)
    {
        State = state;
        foreach (var renderer in Existing(Renderers)) Fade(renderer, renderer is ParticleEmitter ? particlesFrom : from, to);
        ShowShadows(from);
        foreach (var shadow in Existing(Shadows)) Fade(shadow, from, to);
    }

    private static void Fade(Renderer renderer, Color from, Color to)
    {
        if (!CanBeTinted(renderer)) return;
        Tween.Kill(renderer);
        renderer.Tint = from;
        renderer.ColorTo(to, FadeSeconds);
    }

    private static void Tint(Renderer renderer, Color spriteColor, Color otherColor)
    {
        if (!CanBeTinted(renderer)) return;
        Tween.Kill(renderer);
        renderer.Tint = renderer is SpriteRenderer ? spriteColor : otherColor;
    }

    /// <summary>Above the fog nothing throws a shadow.</summary>
    private void ShowShadows(Color tint)
    {
        foreach (var shadow in Existing(Shadows))
        {
            Tint(shadow, tint, tint);
            shadow.Enabled = State != MapItemViewState.Foggy;
        }
    }

    private static bool CanBeTinted(Renderer renderer) => renderer is SpriteRenderer or QuadMesh or ParticleEmitter;
    private static IEnumerable<Renderer> Existing(List<Renderer> renderers) => renderers.Where(renderer => renderer.IsAlive());
}
