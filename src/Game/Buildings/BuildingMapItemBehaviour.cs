using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Buildings;

/// <summary>
/// What all kinds of buildings share. Most open only to those who can get there, at their level and point of the story; a few can be
/// entered from afar.
/// </summary>
public abstract class BuildingMapItemBehaviour : MapItemBehaviour
{
    [Inject] protected readonly INavigationManager NavigationManager = null!;
    [Inject] protected readonly MetaManager MetaManager = null!;
    [Inject] protected readonly IQuestRequirementSearcher QuestRequirementSearcher = null!;
    [Inject] protected readonly IBuildingInfoManager BuildingInfoManager = null!;
    [Inject] protected readonly LevelManager LevelManager = null!;
    [Inject] protected readonly SoundManager SoundManager = null!;
    [Inject] protected readonly IMapPlacementDataManager MapPlacementDataManager = null!;
    [Inject] protected readonly TooltipComponent TooltipComponent = null!;

    private LevelUnlockableBuildingInfo? _levelUnlockableBuildingInfo;
    private Routine? _arrowRefresh;

    /// <summary>None for a kind that needs no level.</summary>
    public LevelUnlockableBuildingInfo? LevelUnlockableBuildingInfo =>
        _levelUnlockableBuildingInfo ??= FindInfo(MapItem.Definition.ItemSubType);

    public bool IsQuestRequirementExist => MetaManager.GetRequiredQuest(MapItem.Definition) != null;

    /// <summary>The smallest number there is if no quest is needed.</summary>
    public int QuestRequirement => MetaManager.GetRequiredQuest(MapItem.Definition) ?? int.MinValue;

    /// <summary>It is seen, and the player can get there. What isn't a building yet asks for no way.</summary>
    public static bool CanBeOpened(MapItem item) =>
        item.Object.ActiveInHierarchy
            && item.Behavivours.OfType<BuildingMapItemBehaviour>().All(building => building.IsReachableForClick());

    public override void Dispose()
    {
        _levelUnlockableBuildingInfo = null;
        base.Dispose();
    }

    /// <summary>False: another behaviour of the building knows what a tap on it needs.</summary>
    public virtual bool IsEligibleToCheckClickRequirements() => true;

    public virtual bool IsReachableForClick() => NavigationManager.CanReach(MapItem.Definition);

    /// <summary>True if the building may answer the tap. Otherwise the player has been told why not.</summary>
    public virtual bool CheckClickRequirements()
    {
        if (IsReachableForClick() && !CheckQuestRequirement(triggerQuestRequireAction: true)) return false;
        return CheckLevelRequirementAndApplyAction() && CheckWay();
    }

    /// <summary>The same for a building that can be entered from afar: as long as nobody gets there, it asks for no quest.</summary>
    protected bool CheckRequirementsFromAfar() =>
        CheckLevelRequirementAndApplyAction() && (!IsReachableForClick() || CheckQuestRequirement(triggerQuestRequireAction: true));

    /// <summary>False: nobody gets there yet, and the player has been told to go on exploring.</summary>
    protected bool CheckWay()
    {
        if (IsReachableForClick()) return true;
        QuestRequirementSearcher.SayNotYet(MapItem.Definition, IQuestRequirementSearcher.KeepExploring);
        return false;
    }

    public virtual void QuestRequireAction(int requiredQuestId) => QuestRequirementSearcher.AnswerTouch(MapItem.Definition);

    public virtual void LevelLockedAction(LevelUnlockableBuildingInfo buildingInfo)
    {
        if (!MetaManager.HasMetaType(MapItem.Definition, MetaType.VisibleUnderCloud))
        {
            SoundManager.PlaySoundIfExists(MomentSounds.FailedSound);
            if (buildingInfo.UnlockLevel == IQuestRequirementSearcher.NotReleasedLevel)
            {
                TooltipComponent.AnimateShow(IQuestRequirementSearcher.ComingSoon);
                return;
            }
        }
        ExplainLevel(buildingInfo);
    }

    /// <summary>Tells the player which level the building waits for.</summary>
    protected virtual void ExplainLevel(LevelUnlockableBuildingInfo buildingInfo) => QuestRequirementSearcher.SayNotYet(
        MapItem.Definition, "top.tooltip.buildingunlocklevel", "level", buildingInfo.UnlockLevel.ToString(CultureInfo.InvariantCulture));

    /// <summary>For heirs that share their type with a building of another kind.</summary>
    protected virtual LevelUnlockableBuildingInfo? FindInfo(string subType) => BuildingInfoManager.GetLevelUnlockableBuildingInfo(subType);

    public abstract void RefreshView();

    /// <summary>Shows or hides the arrow that calls for a tap. Where one can walk is known by now.</summary>
    public abstract void ExecuteRefreshInteractionArrow();

    public bool IsLevelUnlocked() => LevelUnlockableBuildingInfo is not { } info || LevelManager.GetLevel() >= info.UnlockLevel;

    public bool CheckQuestRequirement(bool triggerQuestRequireAction)
    {
        if (MetaManager.IsMapItemQuestRequirementSatisfied(MapItem.Definition)) return true;
        if (triggerQuestRequireAction) QuestRequireAction(QuestRequirement);
        return false;
    }

    public bool CheckLevelRequirementAndApplyAction()
    {
        if (IsLevelUnlocked()) return true;
        LevelLockedAction(LevelUnlockableBuildingInfo!);
        return false;
    }

    /// <summary>A building that the story still hides does so when it turns up.</summary>
    public void RefreshInteractionArrow()
    {
        if (Object.ActiveInHierarchy && _arrowRefresh is not { IsRunning: true }) _arrowRefresh = StartRoutine(RefreshArrowWhenReady());
    }

    protected override void OnEnable()
    {
        if (IsInitialized) RefreshInteractionArrow();
    }

    private IEnumerator RefreshArrowWhenReady()
    {
        var map = MapItem.Definition.MapIndex;
        yield return NavigationManager.GetCalculationWaiter(map, NavigationGroupType.All);
        _arrowRefresh = null;
        if (IsInitialized && MapPlacementDataManager.GetMapDataModel(map) != null) ExecuteRefreshInteractionArrow();
    }
}
