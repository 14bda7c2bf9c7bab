/*
 * Draws waves, swell and sea life as quads of one mesh above the painted ground. The sprites are
 * preloaded once and kept by name. When a map's items are created, LoadWaves fetches its SeaWaves,
 * and Show turns them into quads; when unloading starts, the mesh is emptied.
 */
using System.Collections;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Sea;

/// <summary>Lets waves run onto the beaches of the active map.</summary>
public sealed class SeaController : Manager
{
    /// <summary>Over all of the painted ground.</summary>
    private const int Order = 10;

    private static readonly string[] SurfSprites = ["surf-1", "surf-2", "surf-3"];
    private static readonly string[] SwellSprites = ["swell-1", "swell-2"];

    /// <summary>In the place of one swell in so many something lives.</summary>
    private const int SwellsForLife = 5;
    private static readonly string[] LifeSprites = ["sea-shoal", "sea-turtle", "sea-gull-shade"];

    private readonly Dictionary<string, Sprite> _sprites = [];
    private QuadMesh _mesh = null!; // made by OnCreate
    /// <summary>
    /// The map whose waves are wanted, null from the start of an unload until the next map's items
    /// are created.
    /// </summary>
    private string? _mapIndex;

    protected override void OnCreate()
    {
        _mesh = new SceneObject("Sea", Transform).Add<QuadMesh>();
        (_mesh.SortingLayer, _mesh.Order) = (MapLayers.Ground, Order);
        Listen<MapItemsCreatedSignal>(signal => LoadWaves(signal.LoadedMapIndex));
        Listen<MapUnloadingStartedSignal>(() =>
        {
            _mapIndex = null;
            _mesh.SetQuads([]);
        });
    }

    protected override IEnumerator PreloadAssets()
    {
        foreach (var name in SurfSprites.Concat(SwellSprites).Concat(LifeSprites))
        {
            LoadAsset<Sprite>(MapItemBuilder.WorldAtlas, name, sprite =>
            {
                // A sprite that can't be loaded is left out here, and Quads skips the waves that
                // would use it.
                if (sprite != null) _sprites[name] = sprite;
            });
        }

        yield return WaitForAssets();
    }

    private void LoadWaves(string mapIndex)
    {
        _mapIndex = mapIndex;
        LoadAsset<SeaWaves>(BundleHelper.GetSeaBundleName(mapIndex), SeaWaves.Name, waves =>
        {
            // The answer may come late: waves of an island that the player has left by then are
            // dropped.
            if (waves != null && _mapIndex == mapIndex) Show(waves);
        });
    }

    private void Show(SeaWaves waves)
    {
        // Places 0, 5, 10 and so on get life, the rest swell: of 12 places, 3 and 9. A lookup
        // gives an empty group for a missing key, so no swell at all is fine.
        var sea = waves.Swell.Index().ToLookup(place => place.Index % SwellsForLife == 0, place => place.Item);
        _mesh.SetQuads([.. Quads([.. sea[true]], LifeSprites), .. Quads([.. sea[false]], SwellSprites), .. Quads(waves.Surf, SurfSprites)]);
    }

    private IEnumerable<Quad> Quads(IReadOnlyList<SeaWave> waves, string[] names)
    {
        foreach (var (i, wave) in waves.Index())
        {
            if (!_sprites.TryGetValue(names[i % names.Length], out var sprite)) continue;
            // For i from 0 to 4 the scales are 0.8, 1.0, 1.2, 0.9 and 1.1, then they repeat.
            // Sprites go round by the same index, and each third one is mirrored.
            var scale = 0.8f + (i * 7 % 5 * 0.1f); // neighbours differ
            yield return new(new(wave.X, 0, wave.Y), sprite) { Angle = wave.Angle, Scale = scale, FlipX = i % 3 == 0 };
        }
    }
}
