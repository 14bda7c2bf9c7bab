using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Plants;

/// <summary>Where beds of a kind are bought. An arrow calls while the player may have more of them.</summary>
public abstract class BedPostItemBehaviour : BuildingMapItemBehaviour
{
    /// <summary>What the player is told where a bed has no room.</summary>
    internal const string NoRoomText = "top.tooltip.farm.placement.notavailable";

    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;

    public ITemplate ReadyInfoArrowTemplate { get; set; } = ArrowTemplates.WorldArrowPrefab;

    public override void Init()
    {
        IsInitialized = true;
        RefreshInteractionArrow();
    }

    public override void Dispose()
    {
        base.Dispose();
        RemoveArrow();
    }

    public override void RefreshView() { }

    public override void ExecuteRefreshInteractionArrow()
    {
        if (IsOpen && HasRoom && IsReachableForClick()) _stationaryGuideManager.AddStationaryGuide(MapItem, ReadyInfoArrowTemplate);
        else RemoveArrow();
    }

    /// <summary>Beds are sold there at the player's level and point of the story.</summary>
    protected bool IsOpen => IsLevelUnlocked() && CheckQuestRequirement(triggerQuestRequireAction: false);

    /// <summary>The player may have another bed on the island that they see.</summary>
    protected abstract bool HasRoom { get; }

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

    private void RemoveArrow() => _stationaryGuideManager.RemoveStationaryGuide(MapItem);
}
