using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Bank;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Deeds;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Hints;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.Quests.Hints;

/// <inheritdoc cref="ITaskHintHelper"/>
// TODO Packs of the bank and events are asked too, once they are there.
public sealed class TaskHintHelper : ITaskHintHelper
{
    private const string IS_MULTIPLE_WORLD_POSITION_GUIDE_ACTIVE_KEY = "guide.worldPosition.isMultipleActive";
    private const string ItemNotFound = "ui.tooltip.hint.mapitemnotfound";

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly ResourceItemSearcher _resourceItemSearcher = null!;
    [Inject] private readonly DecorationItemSearcher _decorationItemSearcher = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _basicMapItemInteractionHandler = null!;
    [Inject] private readonly QuestRequirementSearcher _questRequirementSearcher = null!;
    [Inject] private readonly QuestsRewardsSearcher _questsRewardsSearcher = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly InventoryUpgradeController _inventoryUpgradeController = null!;
    [Inject] private readonly IInventoryStageManager _inventoryStageManager = null!;
    [Inject] private readonly ChainHintHelper _chainHintHelper = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly IHintRespawnHandler _respawnHandler = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public bool CanShowHints => true;

    public void ShowPosition(string mapIndex, Vector2I cell)
    {
        BeginOn(mapIndex);
        _guideManager.AddCellPositionGuide(cell);
    }

    public void ShowExpedition(string mapIndex)
    {
        Begin();
        _guideManager.AddExpeditionGuide(mapIndex, indicateExpeditionArea: false);
    }

    public void ShowScoreItem(int scoreType)
    {
        if (scoreType is ScoreType.Coin or ScoreType.Gem or ScoreType.Energy) _bankPopupOpener.Open(BankPopupShowSource.ResourceItemHint, scoreType);
    }

    public void ShowResourceItem(int resourceItemType, string? mapIndex = null, TaskType? taskType = null, ChainResourceHintData? chain = null)
    {
        if (chain != null && TryStartChain(resourceItemType, chain)) return;
        var found = mapIndex == null ? _resourceItemSearcher.FindMapItem(resourceItemType) : _resourceItemSearcher.FindAllMapItemsInMap(mapIndex, resourceItemType);
        if (found.IsOnlyQuestBounded()) _questRequirementSearcher.ShowQuestHint(found);
        else if (found.Found)
        {
            if (taskType is TaskType.Plant or TaskType.CraftResourceItem && found.FarmModels.Count > 0) ShowPreferredFarm(found, resourceItemType);
            else ShowMapItemHint(found);
            _guideManager.SetPreSelectResourceItem(resourceItemType);
        }
        else if (!_questsRewardsSearcher.ShowQuestRewardHint(resourceItemType) && !LetGrowBack(resourceItemType, mapIndex))
            HintRemarks.NotFound(_tooltip, "ui.tooltip.hint.resourcenotfound", resourceItemType);
    }

    public void ShowDecorationItem(int decorationType, string? mapIndex = null)
    {
        var found = mapIndex == null ? _decorationItemSearcher.FindMapItem(decorationType) : _decorationItemSearcher.FindAllMapItemsInMap(mapIndex, decorationType);
        if (found.IsOnlyQuestBounded()) _questRequirementSearcher.ShowQuestHint(found);
        else if (found.Found)
        {
            ShowMapItemHint(found);
            _guideManager.SetPreSelectResourceItem(decorationType);
        }
        else _questsRewardsSearcher.ShowQuestRewardHint(decorationType);
    }

    public void ShowDecorationSlot(string mapItemDefinitionId)
    {
        var found = _mapItemSearcher.FindAllMapItemsInMap(MapTypeHelper.BaseMapIndex, MapItemType.DecorationSlot, null, slot => slot.Id == mapItemDefinitionId);
        Show(found, 0);
    }

    public void ShowAnyClearableMapItem(string mapIndex)
    {
        var kinds = Enum.GetValues<MapItemType>().Where(type => type.IsClearableMapItem()).OrderBy(_ => Chance.Play.Next(0, int.MaxValue)).ToList();
        var found = kinds.Select(type => _mapItemSearcher.FindAllMapItemsInMap(mapIndex, type)).FirstOrDefault(result => result.Found);
        if (found != null) Show(found, 0);
        else _tooltip.AnimateShow(ItemNotFound);
    }

    public void ShowMapItem(string mapIndex, MapItemType type, string subType, Func<MapItemDefinition, bool>? filter = null) =>
        Show(FindOrLetGrowBack(mapIndex, type, subType, () => _mapItemSearcher.FindAllMapItemsInMap(mapIndex, type, subType, filter)), (int)type);

    public void ShowMapItem(string mapIndex, MapItemType type, string subType, string mapItemDefinitionId) =>
        Show(FindOrLetGrowBack(mapIndex, type, subType, () => _mapItemSearcher.FindMapItem(mapIndex, type, subType, mapItemDefinitionId)), (int)type);

    public void ShowMapItem(MapItemType type, string? subType, Func<MapItemDefinition, bool>? filter = null) => Show(
        FindOrLetGrowBack(_mapLoadManager.GetActiveMapIndex(), type, subType, () => _mapItemSearcher.FindMapItem(type, subType, filter)), (int)type);

    public void ShowMapItem(IReadOnlyList<MapItemTypeTuple> kinds, string? mapIndex = null) => Show(_mapItemSearcher.FindMapItem(kinds, mapIndex), 0);

    public void ShowInventoryUpgrade()
    {
        if (_inventoryStageManager.IsMaxStageReached() || _popupManager.IsOpen<InventoryUpgradePopup>() || _popupManager.IsInQueue<InventoryUpgradePopup>()) return;
        _popupManager.Queue(new InventoryUpgradePopupData
        {
            OpenLogConstant = LogConstants.INVENTORY_UPGRADE_OPENED_BY_COMP,
            RequiredItems = _inventoryUpgradeController.GetUpgradeRequirements(),
        });
    }

    /// <summary>What is found is pointed at, here or on the island where it is.</summary>
    public void ShowMapItemHint(MapItemSearchResult found)
    {
        if (!found.Found)
        {
            Begin();
            return;
        }

        BeginOn(found.MapIndex);
        if (found is { AnimalSlotBuildingMapItem: { } house, AnimalSlotModel: { } animal })
        {
            _guideManager.AddAnimalGuide(house, animal);
            return;
        }

        var items = found.GetGuidableDefinitions(GetSortPosition(found.MapIndex)).ToList();
        var isMultiple = !_tutorialManager.IsAnyTutorialActive() && _configurationManager.GetBoolConfiguration(IS_MULTIPLE_WORLD_POSITION_GUIDE_ACTIVE_KEY, true);
        if (isMultiple && items.Count > 1) _guideManager.AddMultipleMapItemsGuide(items);
        else _guideManager.AddMapItemGuide(items[0]);
    }

    /// <summary>The bed where it is ripe, or grows, or could be sown.</summary>
    public void ShowPreferredFarm(MapItemSearchResult found, int resourceItemType)
    {
        BeginOn(found.MapIndex);
        _guideManager.AddMapItemGuide(found.FarmModels.MinBy(bed => _farmManager.GetFarmModel(bed) switch
        {
            { State: FarmState.Complete } farm when farm.ResourceItemType == resourceItemType => 0,
            { State: FarmState.Producing } farm when farm.ResourceItemType == resourceItemType => 1,
            { State: FarmState.Empty } => 2,
            _ => 3,
        })!);
    }

    /// <summary>What has been cleared away may come back for whoever asks for it.</summary>
    private MapItemSearchResult FindOrLetGrowBack(string? mapIndex, MapItemType type, string? subType, Func<MapItemSearchResult> find)
    {
        var found = find();
        return !found.Found && _respawnHandler.RespawnMapItem(mapIndex, type, subType, ignoreForbiddenItems: false) ? find() : found;
    }

    private bool LetGrowBack(int resourceItemType, string? mapIndex)
    {
        var map = mapIndex ?? _mapLoadManager.GetActiveMapIndex() ?? "";
        if (!_respawnHandler.RespawnMapItemOfResourceItem(map, resourceItemType)) return false;
        var found = _resourceItemSearcher.FindAllMapItemsInMap(map, resourceItemType);
        if (found.Found) ShowMapItemHint(found);
        return found.Found;
    }

    private void Show(MapItemSearchResult found, int wanted)
    {
        if (found.IsOnlyQuestBounded()) _questRequirementSearcher.ShowQuestHint(found);
        else
        {
            if (!found.Found) HintRemarks.NotFound(_tooltip, ItemNotFound, wanted);
            ShowMapItemHint(found);
        }
    }

    /// <summary>Only from what stands in the open, since the player shall go on from one to the next.</summary>
    private bool TryStartChain(int resourceItemType, ChainResourceHintData chain)
    {
        var here = _resourceItemSearcher.FindAllMapItemsInMap(_mapLoadManager.GetActiveMapIndex() ?? "", resourceItemType);
        if (chain.Requirements.Count == 0 || !here.DirectlyInteractableItems.Exists(ChainHintHelper.CanBeCollected)) return false;
        _chainHintHelper.StartChain(chain, here);
        return true;
    }

    private void Begin()
    {
        _guideManager.ResetGuide();
        _basicMapItemInteractionHandler.ClearAll();
    }

    private void BeginOn(string mapIndex)
    {
        Begin();
        if (mapIndex != _mapLoadManager.GetActiveMapIndex()) _guideManager.AddExpeditionGuide(mapIndex, indicateExpeditionArea: false);
    }

    private Vector3 GetSortPosition(string mapIndex)
    {
        if (mapIndex == _mapLoadManager.GetActiveMapIndex()) return _cameraController.CameraPositionController.GetWorldPosition();
        var pivot = _mapPlacementDataManager.GetMapDataModel(mapIndex)!.MapDefinitionsRawData.GridPivot;
        return new(pivot.X, 0, pivot.Y);
    }
}
