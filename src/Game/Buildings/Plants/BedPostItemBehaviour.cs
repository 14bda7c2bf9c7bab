using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Plants;

/// <summary>Where beds of a kind are bought. An arrow calls until the player has seen that he may have more of them.</summary>
public abstract class BedPostItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;

    private RoomForMore _offer = new();

    public ITemplate ReadyInfoArrowTemplate { get; set; } = ArrowTemplates.WorldArrow;

    public override void Init()
    {
        (_offer, IsInitialized) = (new(), true);
        RefreshInteractionArrow();
    }

    public override void Dispose()
    {
        base.Dispose();
        RemoveArrow();
    }

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked()) return false;
        ShowOffer();
        _offer.Show(Room);
        RefreshInteractionArrow();
        return true;
    }

    public override void RefreshView() { }

    public override void ExecuteRefreshInteractionArrow()
    {
        if (IsOpen && _offer.IsNews(Room) && IsReachableForClick()) _stationaryGuideManager.AddStationaryGuide(MapItem, ReadyInfoArrowTemplate);
        else RemoveArrow();
    }

    /// <summary>Beds are sold there at the player's level and point of the story.</summary>
    protected bool IsOpen => IsLevelUnlocked() && CheckQuestRequirement(triggerQuestRequireAction: false);

    /// <summary>So many beds the player may have now.</summary>
    protected abstract int Limit { get; }

    /// <summary>The player may have another bed on the island that he sees.</summary>
    protected bool HasRoom => Room > 0;

    /// <summary>What is bought there.</summary>
    protected abstract MapItemTypeTuple Bed { get; }

    /// <summary>Opens the window that sells them.</summary>
    protected abstract void ShowOffer();

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<LevelChangedSignal>(CallIfThereIsRoom);
        Listen<StoryQuestActivatedSignal>(CallIfThereIsRoom);
        Listen<MapItemDataRemovedPostReachableCalculationsSignal>(CallIfThereIsRoom);
        Listen<ExpeditionChangedSignal>(CallIfThereIsRoom);
        Listen<MainSceneReadySignal>(CallIfThereIsRoom);
        Listen<GuideResetSignal>(CallIfThereIsRoom);
        Listen<ExpeditionChangeStartedSignal>(RemoveArrow);
    }

    /// <summary>For heirs: another bed was bought, too.</summary>
    protected void CallIfThereIsRoom()
    {
        if (IsInitialized) RefreshInteractionArrow();
    }

    private int Room => _mapLoadManager.GetActiveMap() is { } map ? Limit - map.MapItemsController.GetAllMapItems().Count(item => item.GetTypeTuple() == Bed) : 0;

    private void RemoveArrow() => _stationaryGuideManager.RemoveStationaryGuide(MapItem);
}
