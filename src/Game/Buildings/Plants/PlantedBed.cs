using System.Globalization;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Plants;

/// <summary>How plants stand in a kind of bed.</summary>
/// <param name="Stages">The stages of their life, and how the names of their pictures end.</param>
/// <param name="Places">Where each stands, in cells from the lowest corner, the farthest first.</param>
/// <param name="Scale">Of their pictures.</param>
public sealed record Planting(
    IReadOnlyList<(string Stage, string Ending)> Stages, IReadOnlyList<Vector2> Places, float Scale = 1);

/// <summary>
/// What grows in a bed. A plant gets its pictures when it is first seen there, since a bed may bear any of many and shows one.
/// </summary>
public sealed class PlantedBed : Component
{
    private const float SproutSeconds = 0.2f;

    [Inject] private readonly MapItemTemplateManager _templateManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;

    private readonly Dictionary<int, FarmItemRoot> _farmItemRootDictionary = [];

    public MapItem MapItem { get; set; } = null!; // these three are set by the template
    public Planting Planting { get; set; } = null!;

    /// <summary>The names of the plants' pictures, by what the bed's model calls them.</summary>
    public IReadOnlyDictionary<int, string> Plants { get; set; } = null!;

    /// <summary>None for a plant that the bed doesn't know.</summary>
    public FarmItemRoot? GetRoot(int subType)
    {
        if (_farmItemRootDictionary.TryGetValue(subType, out var known)) return known;
        return Plants.TryGetValue(subType, out var name) ? _farmItemRootDictionary[subType] = NewRoot(subType, name) : null;
    }

    public void Clear()
    {
        foreach (var root in _farmItemRootDictionary.Values) root.Object.SetActive(false);
    }

    /// <summary>False, and the bed is empty, for a plant that it doesn't know.</summary>
    public bool Show(int subType, string stage)
    {
        // Fields call it each second while something grows: what is seen already isn't taken away and put back
        var shown = GetRoot(subType);
        foreach (var root in _farmItemRootDictionary.Values) root.Object.SetActive(root == shown);
        shown?.Show(stage);
        return shown != null;
    }

    /// <summary>What is seen there has just been planted: it pops out of the earth.</summary>
    public void Sprout()
    {
        foreach (var root in _farmItemRootDictionary.Values.Where(root => root.Object.ActiveSelf))
            foreach (var plant in root.Transform.Children.Where(stage => stage.Object.ActiveSelf).SelectMany(stage => stage.Children))
                Sprout(plant);
    }

    /// <summary>The field "plants" of a row: {"80": "wheat"}.</summary>
    public static IReadOnlyDictionary<int, string> Read(AssetRow row) =>
        row.Fields.TryGetProperty("plants", out var plants)
            ? plants.EnumerateObject()
                .ToDictionary(plant => int.Parse(plant.Name, CultureInfo.InvariantCulture), plant => plant.Value.GetString()!)
            : new Dictionary<int, string>();

    private void Sprout(Transform plant)
    {
        Tween.Kill(plant);
        plant.LocalScale = new(Planting.Scale * 0.2f, 0, 1);
        Tween.Sequence()
            .Append(plant.ScaleTo(new Vector3(Planting.Scale * 1.1f, Planting.Scale * 1.1f, 1), SproutSeconds).Eased(Ease.OutQuad))
            .Append(plant.ScaleTo(new Vector3(Planting.Scale, Planting.Scale, 1), SproutSeconds / 2)).On(plant);
    }

    private FarmItemRoot NewRoot(int subType, string name)
    {
        var root = new SceneObject(name, Transform).Add<FarmItemRoot>();
        root.SubType = subType;
        foreach (var (stage, ending) in Planting.Stages)
        {
            var parent = new SceneObject(stage, root.Transform).Transform;
            foreach (var place in Planting.Places) AddPicture(parent, name + ending, place);
        }
        MapItem.RefreshSortings();
        root.Object.SetActive(false); // whoever asks for it doesn't plant it
        return root;
    }

    private void AddPicture(Transform stage, string name, Vector2 place)
    {
        var plant = new SceneObject(name, stage).Add<SpriteRenderer>();
        plant.Transform.LocalPosition = new(MapConstants.OnScreen(place.X, place.Y), 0);
        plant.Transform.LocalScale = new(Planting.Scale, Planting.Scale, 1);
        plant.Sprite = _templateManager.GetSprite(new(name, MapItemBuilder.WorldAtlas));
        MapItem.AddPlant(plant);
        MakeTouchable(plant);
        if (_templateManager.GetSprite(new(name + MapItemPicture.ShadowEnding, MapItemBuilder.WorldAtlas)) is not { } shade) return;
        var shadow = plant.Object.Add<SpriteRenderer>();
        (shadow.Sprite, shadow.SortingLayer) = (shade, MapLayers.Shadow);
        MapItem.Shadows.Add(shadow);
    }

    /// <summary>They rise above their bed, and over the one behind it.</summary>
    private void MakeTouchable(SpriteRenderer plant)
    {
        if (plant.Sprite == null) return;
        var touch = MapItem.AddOutline(plant.Object, plant, drawn: MapItemOutline.Around(plant.Sprite));
        MapItem.Parts[^1].Fit(MapItem.Definition, _templateManager.GetSprite);
        touch.Init(_mapInteractionManager);
    }
}
