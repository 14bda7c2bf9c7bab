using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The post at which new beds are bought. Its arrow calls while there may be more of them.</summary>
public sealed class FarmPostItemBehaviour : BedPostItemBehaviour
{
    private const float SecondsForNews = 8;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly QuietMoment _quietMoment = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly GoalView _goalView = null!;

    private Routine? _leading;

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked()) return false;
        _popupManager.Show(new FarmEditModePopupData(BuildingInfoManager.GetFarmBuildingInfo(Info.FarmBuildingType), Info));
        return true;
    }

    protected override int Limit => _farmManager.GetCurrentLimit(MapItem.Definition);
    protected override MapItemTypeTuple Bed => new(MapItemType.FarmBuilding, Info.FarmBuildingType);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<FarmPurchasedSignal>(CallIfThereIsRoom);
        Listen<LevelChangedSignal>(OnLevelChanged);
    }

    /// <summary>The level brings more beds. Nobody looks for them at a post, so he is led there once he has a moment.</summary>
    private void OnLevelChanged(LevelChangedSignal signal)
    {
        if (!IsInitialized || !IsLevelUnlocked() || LimitAt(signal.CurrentLevel) <= LimitAt(signal.PreviousLevel)) return;
        _leading?.Stop();
        _leading = StartRoutine(LeadHere());

        int LimitAt(int level) => LimitHelper.GetLimit(LimitHelper.GetSortedLimits(Info.GetLimitInfoList()), level, true);
    }

    private IEnumerator LeadHere()
    {
        do yield return Wait.Seconds(SecondsForNews); // the next quest is shown first
        while (!_quietMoment.IsNow || _guideManager.IsAnyContinuousGuideActive());
        if (!IsInitialized || !HasRoom) yield break; // he may have found his way here alone
        _guideManager.ResetGuide();
        _goalView.ShowUnasked(mayMove: true, () => _guideManager.AddMapItemGuide(MapItem));
        while (!_goalView.IsInSight(MapItem.GetRectCenterWorldPosition()))
        {
            if (!_guideManager.IsAnyGuideActive()) yield break;
            yield return null; // the view may go there only when he rests
        }
        _tooltip.AnimateShow("farming.more");
    }

    private FarmPostInfo Info => BuildingInfoManager.GetFarmPostInfo(MapItem.Definition.ItemSubType);
}
