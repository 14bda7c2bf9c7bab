using System.Collections;
using BrindleCove.Game.Buildings.Lighthouse;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Sky;

/// <summary>Gives the active map its light, and lets the shadows of clouds pass over it.</summary>
public sealed class SkyController : Manager
{
    private const int BelowFog = -10;

    /// <summary>Cells between two places where a cloud passes, and how much larger its shadow is than its picture.</summary>
    private const int BetweenClouds = 24;
    private const float CloudScale = 3.4f;

    /// <summary>How strong the sun is on an island whose lamp is dark, as a share.</summary>
    private const float PaleSun = 0.5f;
    private const float SecondsToBrighten = 3;

    /// <summary>As a share of the sun. Nobody sees a smaller step, and for each one the sky is painted anew.</summary>
    private const float LeastStep = 0.01f;

    private static readonly string[] ShadeSprites = ["cloud-shade-1", "cloud-shade-2"];

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private readonly Sprite?[] _shadeSprites = new Sprite?[ShadeSprites.Length];
    private QuadMesh _shades = null!; // both made by OnCreate
    private SkyLight _light = null!;
    private float _sunShare = 1;
    private bool _hasLampChanged;

    protected override void OnCreate()
    {
        _shades = new SceneObject("CloudShades", Transform).Add<QuadMesh>();
        (_shades.SortingLayer, _shades.Order) = (MapLayers.Cloud, BelowFog);
        _light = new SceneObject("SkyLight", Transform).Add<SkyLight>();
        _light.Enabled = false;
        Listen<MapItemsCreatedSignal>(ShowMap);
        Listen<MapUnloadingStartedSignal>(() => _shades.SetQuads([]));
        Listen<CustomStateAddedSignal>(signal => _hasLampChanged |= signal.CustomStateKey == VisualStateItemBehaviour.CUSTOM_STATE_KEY);
    }

    protected override void OnLateUpdate()
    {
        if (!_hasLampChanged || _mapLoadManager.GetActiveMap() is not { } map) return;
        _hasLampChanged = false; // by now the lamp shows its new look
        Brighten(map);
    }

    protected override IEnumerator PreloadAssets()
    {
        foreach (var (i, name) in ShadeSprites.Index())
            LoadAsset<Sprite>(MapItemBuilder.WorldAtlas, name, sprite => _shadeSprites[i] = sprite);
        yield return WaitForAssets();
    }

    /// <summary>With every shard in its lamp the cove grows brighter. Islands without a lamp have all their light.</summary>
    private static float SunShareOn(ProcessedMap map) =>
        LightHouseBehaviour.FindOn(map) is { } tower ? float.Lerp(PaleSun, 1, tower.LampShare) : 1;

    /// <summary>Most things that look new are no lamp, and the sky isn't painted for them.</summary>
    private void Brighten(ProcessedMap map)
    {
        Tween.Kill(_light);
        var target = SunShareOn(map);
        if (target == _sunShare) return;
        Tween.Value(_sunShare, target, SecondsToBrighten, share =>
        {
            if (Math.Abs(share - _sunShare) >= LeastStep) ShowLight(map, share);
        }).On(_light).OnComplete(() => ShowLight(map, target));
    }

    private void ShowMap()
    {
        var map = _mapLoadManager.GetActiveMap()!;
        Tween.Kill(_light);
        ShowLight(map, SunShareOn(map));
        _light.Enabled = true;
        _shades.SetQuads([.. CloudsOver(map.MapDefinitions.MapRect)]);
    }

    private void ShowLight(ProcessedMap map, float sunShare)
    {
        _sunShare = sunShare;
        var sun = map.MapDefinitions.SunColor;
        _light.Show(sun.WithAlpha(sun.A * sunShare), map.MapDefinitions.AirColor);
    }

    private IEnumerable<Quad> CloudsOver(RectI map)
    {
        for (var y = map.Y; y < map.YMax + BetweenClouds; y += BetweenClouds)
        {
            for (var x = map.X; x < map.XMax + BetweenClouds; x += BetweenClouds)
                yield return new(new(x, 0, y), _shadeSprites[(x + y) / BetweenClouds & 1]) { Scale = CloudScale };
        }
    }
}
