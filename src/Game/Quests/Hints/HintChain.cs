using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>The goods to which the player is led one after the other: what the building still lacks, and where that stands about.</summary>
public sealed class HintChain
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ResourceItemSearcher _resourceItemSearcher = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly ItemsInSight _itemsInSight = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;

    private readonly List<ExchangeData> _requirements = [];
    private readonly List<MapItemDefinition> _interactableItems = [];

    /// <summary>Those that are collected now.</summary>
    public int Goods { get; private set; } = -1;

    /// <summary>None: nothing is looked for.</summary>
    public ChainResourceHintData? Data { get; private set; }

    /// <summary>The player is being led, at the end also back to the building.</summary>
    public bool IsFollowed { get; set; }

    /// <summary>The first goods of which there aren't enough.</summary>
    public ExchangeData? Missing => _requirements.FirstOrDefault();

    /// <summary>
    /// Something that can be cleared now, not a building that makes it. What stands beyond a broken bridge may lie free of fog, too. The
    /// kind counts only for what would stay when it is cleared, of which there is nothing today.
    /// </summary>
    public bool CanBeCollected(MapItemDefinition item) => !item.ItemType.IsBuilding()
        && (item.IsDestroyable || item.ItemType.IsClearableMapItem()) && _navigationManager.CanReach(item);

    public void Begin(ChainResourceHintData data, MapItemSearchResult found)
    {
        (IsFollowed, Data, Goods) = (true, data, data.InitialResourceType);
        FillMapItems(found);
        FillRequirements(data);
    }

    public void Forget()
    {
        (Data, Goods) = (null, -1);
        _requirements.Clear();
        _interactableItems.Clear();
    }

    public bool IsSource(MapItemDefinition item) => _interactableItems.Contains(item);
    public void RemoveSource(MapItemDefinition item) => _interactableItems.Remove(item);
    public void NoteStock(int goods, int amount) => _requirements.RemoveAll(needed => needed.SubType == goods && amount >= needed.Value);

    /// <summary>The nearest source of what is collected now, or else of the next missing goods. One that can be seen goes before.</summary>
    public MapItemDefinition? FindNext()
    {
        var current = _requirements.Find(needed => needed.SubType == Goods);
        if ((_interactableItems.Count == 0 || current == null || IsSatisfied(current)) && !TryResetResourceData()) return null;
        var camera = _cameraController.CameraPositionController.GetWorldPosition();
        return _itemsInSight.Choose(_interactableItems.OrderBy(item => Vector3.Distance(item.GetRectCenterWorldPosition(), camera)));
    }

    /// <summary>What the player is led to now is needed no more: there is enough of it, or the building is a stage further.</summary>
    public Func<bool> EndOfStep() => EndOf(Data!, Goods);

    public Func<bool> EndOf(ChainResourceHintData chain, int goods)
    {
        var stage = _restorationManager.GetPresentStage(chain.SourceMapItem);
        return () => _restorationManager.GetPresentStage(chain.SourceMapItem) != stage
            || chain.Goods.Where(needed => needed.SubType == goods).All(needed => IsSatisfied(needed, chain));
    }

    /// <summary>There is enough of all goods that the building needs, and it still waits for that.</summary>
    public Func<bool> FillingOf(ChainResourceHintData chain)
    {
        var stage = _restorationManager.GetPresentStage(chain.SourceMapItem);
        return () => _restorationManager.GetPresentStage(chain.SourceMapItem) == stage
            && chain.Goods.All(needed => IsSatisfied(needed, chain));
    }

    /// <summary>The next goods that are missing and stand in the open.</summary>
    private bool TryResetResourceData()
    {
        _requirements.RemoveAll(IsSatisfied);
        foreach (var needed in _requirements)
        {
            FillMapItems(_resourceItemSearcher.FindAllMapItemsInMap(_mapLoadManager.GetActiveMapIndex() ?? "", needed.SubType));
            if (_interactableItems.Count == 0) continue;
            Goods = needed.SubType;
            return true;
        }

        return false;
    }

    private void FillRequirements(ChainResourceHintData data)
    {
        foreach (var needed in data.Goods)
            if (!IsSatisfied(needed) && !_requirements.Exists(other => other.SubType == needed.SubType)) _requirements.Add(needed);
    }

    private void FillMapItems(MapItemSearchResult found)
    {
        _interactableItems.Clear();
        _interactableItems.AddRange(found.DirectlyInteractableItems.Where(CanBeCollected));
    }

    private bool IsSatisfied(ExchangeData needed) => IsSatisfied(needed, Data);

    private bool IsSatisfied(ExchangeData needed, ChainResourceHintData? chain) =>
        _inventoryManager.GetValue(needed.Type, needed.SubType) >= needed.Value || chain?.IsCovered(needed.GetTuple()) == true;
}
