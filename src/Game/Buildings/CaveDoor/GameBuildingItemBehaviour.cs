using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Economy.Unlocks.Popup;

namespace BrindleCove.Game.Buildings.CaveDoor;

/// <summary>A building in which one plays. It can be switched off for everybody, and waits for a level, not for a quest.</summary>
public abstract class GameBuildingItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] protected readonly PopupManager PopupManager = null!;
    [Inject] private readonly LockedFeatures _lockedFeatures = null!;

    protected abstract GameType GameType { get; }
    protected abstract FeatureType FeatureType { get; }
    protected abstract bool IsEnabledByRemote { get; }

    /// <summary>What the player is told that it waits for.</summary>
    protected virtual int UnlockLevel => LevelUnlockableBuildingInfo?.UnlockLevel ?? 0;

    public override void Init() => IsInitialized = true;

    public override bool CheckClickRequirements()
    {
        if (!IsEnabledByRemote)
        {
            TooltipComponent.AnimateShow(IQuestRequirementSearcher.ComingSoon);
            return false;
        }

        return CheckLevel() && CheckWay();
    }

    public override void RefreshView() { }
    public override void ExecuteRefreshInteractionArrow() { }

    /// <summary>False: the player has been told what it waits for.</summary>
    protected virtual bool CheckLevel() => CheckLevelRequirementAndApplyAction();

    protected override void ExplainLevel(LevelUnlockableBuildingInfo buildingInfo)
    {
        if (FeatureType != FeatureType.None) ShowFeatureUnlockPopup();
    }

    private void ShowFeatureUnlockPopup() => _lockedFeatures.Explain(FeatureType, UnlockLevel);
}
