using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to an item of the map.</summary>
public class MapItemGuide : MapGuide
{
    [Inject] private readonly IQuestRequirementSearcher _questRequirementSearcher = null!;

    private MapItemDefinition _mapItemDefinition = null!; // set by Init; a guide to several items has none
    private bool _isWorldPointerEnabled;
    private bool _isQuestBoundedCheckEnabled;

    protected MapItem? FocusedMapItem { get; set; }

    public MapItemGuide Init(MapItemDefinition definition, MapItem? item, bool isWorldPointerEnabled, bool isQuestBoundedCheckEnabled)
    {
        (_mapItemDefinition, FocusedMapItem) = (definition, item);
        (_isWorldPointerEnabled, _isQuestBoundedCheckEnabled) = (isWorldPointerEnabled, isQuestBoundedCheckEnabled);
        return this;
    }

    public MapItem? GetFocusedMapItem() => FocusedMapItem;

    /// <summary>Also while it lies in the fog. A guide to several items has none until one of them can be reached.</summary>
    public MapItemDefinition? Target => FocusedMapItem?.Definition ?? _mapItemDefinition;

    protected override void Show()
    {
        var cell = _mapItemDefinition.Rect.Position;
        FocusedMapItem ??= ItemAt(cell);
        if (!IsSeen(cell))
        {
            if (_isQuestBoundedCheckEnabled) _questRequirementSearcher.HintQuestOf(_mapItemDefinition);
            if (!IsRunning) return; // that hint leads elsewhere
            Path.ShowPath(cell, _isWorldPointerEnabled, ShowAgain);
        }
        else if (!ShowSeen(FocusedMapItem, [FocusedMapItem!]))
        {
            GiveUp(FocusedMapItem);
            return;
        }

        ListenToTouches(IsTarget);
    }

    /// <summary>The arrow points at one bed, but what is wanted may grow on any of them.</summary>
    protected bool IsTarget(MapItem item) => item == FocusedMapItem
        || (item.Definition.ItemType is MapItemType.FarmBuilding or MapItemType.TreeFarmBed
            && item.GetTypeTuple() == FocusedMapItem?.GetTypeTuple());
}

/// <summary>Leads to any of several items: to those in sight, else to others that can be reached, else along a way to be cleared.</summary>
public sealed class MultipleMapItemsGuide : MapItemGuide
{
    private const string MaxCountKey = "guide.worldPosition.multiple.maxCount";
    private const float SecondsForAll = 5;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly ItemsInSight _itemsInSight = null!;
    [Inject] private readonly Ornaments _ornaments = null!;

    private IReadOnlyList<MapItemDefinition> _allMapItems = [];
    private int _maxMapItemGuide; // so many beside the one that is marked

    public MultipleMapItemsGuide Init(IReadOnlyList<MapItemDefinition> definitions)
    {
        _allMapItems = definitions;
        _maxMapItemGuide = _configurationManager.GetIntConfiguration(MaxCountKey, 5);
        return this;
    }

    protected override void Show()
    {
        // What somebody has begun comes first, and what can be cleared should be seen. Ornaments stay, if anything else will do.
        var open = _allMapItems.OrderBy(item => _mapClearDataManager.GetPartiallyClearedData(item) == null)
            .Where(item => IsSeen(item.Rect.Position)).Select(item => ItemAt(item.Rect.Position))
            .OfType<MapItem>().Where(item => item.Object.ActiveInHierarchy).OrderBy(_ornaments.Contains).ToList();
        if (open.Count > 0 && !_ornaments.Contains(open[0])) open.RemoveAll(_ornaments.Contains);
        if (open.Exists(CanBeTouched)) open.RemoveAll(item => !CanBeTouched(item)); // the player has ordered those already
        var visible = open.TakeWhile(item => item.Definition.ItemType.IsBasicMapItem()).Where(_itemsInSight.Sees)
            .Take(_maxMapItemGuide + 1).ToList();
        if (visible.Count == 0) visible = [.. open.Take(_maxMapItemGuide + 1)];
        FocusedMapItem = visible.FirstOrDefault();
        if (FocusedMapItem == null) Path.ShowPath(_allMapItems, SecondsForAll, ShowAgain);
        else if (!ShowSeen(FocusedMapItem, visible))
        {
            GiveUp(FocusedMapItem);
            return;
        }

        ListenToTouches(IsTarget);
    }
}
