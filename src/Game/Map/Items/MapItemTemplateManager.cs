using System.Collections;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.TreeFarms;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Items;

/// <summary>The templates of map items and the atlases they draw from.</summary>
public sealed class MapItemTemplateManager : Manager
{
    internal const string GENERATED_TEMPLATES_BUNDLE_NAME = "generated-map-items";

    [Inject(Optional = true)] private readonly IBuildingInfoManager? _buildingInfoManager = null;

    private readonly Dictionary<MapItemTypeTuple, Entry> _templateCache = [];
    private readonly Dictionary<string, SpriteAtlas?> _spriteAtlasReferences = new(StringComparer.Ordinal);
    private readonly List<(string Atlas, Action<SpriteAtlas?> Answer)> _waitingAtlasCallbacks = [];
    private bool _atlasesLoaded;

    public override IReadOnlyList<IService?> GetDependencies() => _buildingInfoManager == null ? [] : [_buildingInfoManager];

    /// <summary>Loads the atlases of a map's items and answers everybody who waited for one.</summary>
    public IEnumerator HoldSpriteAtlasReferences(UnifiedMapDataModel model)
    {
        _atlasesLoaded = false;
        var before = _spriteAtlasReferences.ToDictionary();
        _spriteAtlasReferences.Clear();
        var hasAnimals = model.MapDefinitionsRawData.MapItemDefinitions.Exists(item => item.ItemType == MapItemType.AnimalBuilding);
        var names = model.MapDefinitionsRawData.UsedMapItemSpriteAtlasNames.Append(MapItemBuilder.WorldAtlas)
            .Concat(hasAnimals ? [AnimalBuildingSlot.Atlas] : []).Distinct().ToList();
        foreach (var name in names)
        {
            if (before.GetValueOrDefault(name) is { } known) _spriteAtlasReferences[name] = known;
            else LoadAsset<SpriteAtlas>(name, name, atlas => _spriteAtlasReferences[name] = atlas);
        }

        while (_spriteAtlasReferences.Count < names.Count) yield return null;
        _atlasesLoaded = true;
        foreach (var (atlas, answer) in _waitingAtlasCallbacks.ToList()) Serve(atlas, answer);
        _waitingAtlasCallbacks.Clear();
    }

    /// <summary>Loads the templates of everything that stands or may come back on the map.</summary>
    public IEnumerator CacheTemplates(UnifiedMapDataModel model)
    {
        var definitions = model.MapDefinitionsRawData;
        var kinds = definitions.MapItemDefinitions.Concat(model.MapItemDefinitionsByDefinitionId.Values).Select(item => item.GetTypeTuple())
            .Concat(definitions.MultipleItemDefinitions.SelectMany(item => item.SubItemTypeTuples));
        foreach (var kind in kinds) CacheTemplate(kind.Type, kind.Subtype);
        if (MapTypeHelper.IsBaseMap(definitions.Index))
            foreach (var bed in Beds) CacheTemplate(bed.Type, bed.Subtype);
        yield return WaitForAssets();
    }

    /// <summary>Starts loading it, once.</summary>
    public void CacheTemplate(MapItemType type, string subType)
    {
        var kind = new MapItemTypeTuple(type, subType);
        if (_templateCache.ContainsKey(kind)) return;
        var entry = new Entry();
        _templateCache.Add(kind, entry);
        LoadAsset<Template<MapItem>>(GENERATED_TEMPLATES_BUNDLE_NAME, kind.GetName(), template =>
        {
            entry.IsAnswered = true;
            if (template != null) entry.Template = template;
            else
                LogManager.sendLogErrorEvent(
                    $"The mapItem prefab you are trying to cache returned null from LoadAsset --> type: {type} subType: {subType}",
                    LogPriority.HIGH, nameof(MapItemTemplateManager), "CachePrefab");
        });
    }

    /// <summary>For a template that was made while the game runs.</summary>
    public void CacheTemplate(MapItemType type, string subType, Template<MapItem> template)
    {
        _templateCache[new(type, subType)] = new() { IsAnswered = true, Template = template };
    }

    /// <summary>It can't be used: from now on there is none.</summary>
    public void GiveUp(MapItemDefinition definition) => _templateCache[definition.GetTypeTuple()] = new() { IsAnswered = true };

    /// <summary>None while it is being loaded, and for good if there is none.</summary>
    public Template<MapItem>? GetTemplate(MapItemDefinition definition)
    {
        CacheTemplate(definition.ItemType, definition.ItemSubType);
        return _templateCache[definition.GetTypeTuple()].Template;
    }

    /// <summary>Calls back as soon as the template is there; never, if it doesn't exist.</summary>
    public IEnumerator CacheTemplateAsync(MapItemType type, string subType, Action? onComplete)
    {
        CacheTemplate(type, subType);
        var entry = _templateCache[new(type, subType)];
        while (!entry.IsAnswered) yield return null;
        if (entry.Template != null) onComplete?.Invoke();
    }

    /// <inheritdoc cref="CacheTemplateAsync"/>
    public IEnumerator GetTemplateAsync(MapItemDefinition definition, Action<Template<MapItem>> callback) =>
        CacheTemplateAsync(definition.ItemType, definition.ItemSubType, () => callback(GetTemplate(definition)!));

    /// <summary>None if the atlas isn't held or lacks the sprite.</summary>
    public Sprite? GetSprite(SpriteNameAtlasTuple sprite) =>
        _spriteAtlasReferences.GetValueOrDefault(sprite.AtlasName)?.Get(sprite.SpriteName);

    public void ClearTemplateCache() => _templateCache.Clear();

    public void ClearSpriteAtlasReferences()
    {
        _spriteAtlasReferences.Clear();
        _atlasesLoaded = false;
    }

    /// <summary>They are bought while the map is open, so their templates must lie ready. Where nobody builds there are none.</summary>
    private IEnumerable<MapItemTypeTuple> Beds => _buildingInfoManager == null ? [] :
    [
        .. _buildingInfoManager.Table<FarmBuildingInfoCollection>().FarmBuildings
            .Select(bed => new MapItemTypeTuple(MapItemType.FarmBuilding, bed.Type)),
        .. _buildingInfoManager.Table<TreeFarmBedInfoCollection>().TreeFarmBeds
            .Select(bed => new MapItemTypeTuple(MapItemType.TreeFarmBed, bed.Type)),
    ];

    protected override void OnEnable() => LateAtlases.Requested += OnAtlasRequested;
    protected override void OnDisable() => LateAtlases.Requested -= OnAtlasRequested;

    private void OnAtlasRequested(string atlas, Action<SpriteAtlas?> answer)
    {
        if (_atlasesLoaded) Serve(atlas, answer);
        else _waitingAtlasCallbacks.Add((atlas, answer));
    }

    private void Serve(string atlas, Action<SpriteAtlas?> answer)
    {
        if (!_spriteAtlasReferences.TryGetValue(atlas, out var held)) App.Log(LogKind.Warning, "Requested atlas is not cached: " + atlas);
        answer(held);
    }

    private sealed class Entry
    {
        /// <summary>The loading is over, with or without a template.</summary>
        public bool IsAnswered { get; set; }
        public Template<MapItem>? Template { get; set; }
    }
}
