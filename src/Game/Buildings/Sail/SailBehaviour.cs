/*
 * Shows the ship at the stage that ISailManager reports, and opens her upgrade popup on a click.
 * Init picks the first picture; afterwards two signals drive the changes, one for work on her and
 * one for a finished stage. A finished stage goes through RefreshView, which starts a routine that
 * waits for popups to close before it swaps the picture. All of them share _visualStage, the index
 * of the picture that is shown or about to be.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Quests.Hints;

namespace BrindleCove.Game.Buildings.Sail;

/// <summary>The ship at the jetty. Each stage that has a picture of its own changes her.</summary>
public sealed class SailBehaviour : BuildingMapItemBehaviour
{
    private const float ShownSeconds = 0.4f;
    private const float WorkSeconds = 1;
    private const float WorkSize = 2;

    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LockedFeatures _lockedFeatures = null!;
    [Inject] private readonly IMapFxManager _mapFxManager = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;

    private int _visualStage;

    /// <summary>One look for each stage; later stages keep the last one.</summary>
    public IReadOnlyList<SceneObject> StageRoots => MapItem.StageRoots;

    public override void Init()
    {
        // ShowStage reads the field, so it is set first; the signal handlers do nothing until
        // IsInitialized is true.
        _visualStage = FindVisualStage();
        ShowStage();
        IsInitialized = true;
    }

    /// <summary>She asks for a level only.</summary>
    public override bool CheckClickRequirements() => CheckLevelRequirementAndApplyAction();

    protected override void ExplainLevel(LevelUnlockableBuildingInfo buildingInfo) =>
        _lockedFeatures.Explain(FeatureType.SailUpgrade, buildingInfo.UnlockLevel);

    public override bool MapItemOnClickHandler()
    {
        // With no stage left a tooltip replaces the popup, and its text depends on whether the
        // story is over.
        if (_sailManager.IsSailUpgradeFinished(MapItem.Definition))
        {
            TooltipComponent.AnimateShow(_storyAhead.IsOver ? "tooltip.sailbuilding.told" : "tooltip.sailbuilding.upgradelimitreached");
            return false;
        }

        MapItem.OnClick();
        _popupManager.Queue(new SailUpgradePopupData(MapItem));
        return true;
    }

    /// <summary>Sparkles hide her for a moment, and she has her new sails.</summary>
    public override void RefreshView()
    {
        var next = FindVisualStage();
        if (next == _visualStage) return;
        // Stored before the wait, so a repeated call for the same stage starts no second routine.
        // ShowStage reads it only at the end and so shows the newest stage.
        _visualStage = next;
        StartRoutine(Change());
    }

    /// <summary>Not behind the window in which she was mended.</summary>
    private IEnumerator Change()
    {
        while (_popupManager.IsAnyPopupOpen()) yield return null;
        _mapFxManager.CreateFX(ClearingEffects.Sparkles, MapItem.Definition.Rect.Center, 3, 2);
        // The swap comes 0.4 seconds in, under the sparkles.
        yield return Wait.Seconds(ShownSeconds);
        ShowStage();
    }

    /// <summary>She never calls.</summary>
    public override void ExecuteRefreshInteractionArrow() { }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<SailUpgradeStageCompleteSignal>(signal =>
        {
            // The signal may concern another ship, so the definition is compared.
            if (IsInitialized && signal.MapItemDefinition == MapItem.Definition) RefreshView();
        });
        Listen<SailWorkSignal>(signal =>
        {
            if (IsInitialized && signal.MapItemDefinition == MapItem.Definition) ShowWork();
        });
    }

    /// <summary>Each plank is heard and seen: hammers knock, dust flies, and she rocks.</summary>
    private void ShowWork()
    {
        var middle = MapItem.Definition.GetRectCenterWorldPosition();
        _mapFxManager.CreateFX(ClearingEffects.Hammers, middle, WorkSize, WorkSeconds);
        _mapFxManager.CreateFX(ClearingEffects.Dust, middle, WorkSize, WorkSeconds);
        SoundManager.PlaySoundIfExists(ItemWork.DebrisSound);
        Tween.Kill(MapItem);
        // A punch cut short leaves her scale off; without this reset the next one would start from
        // there.
        MapItem.Transform.LocalScale = MapItem.Definition.GetLocalScale();
        MapItem.Transform.Punch(new(0.02f, -0.03f, 0), WorkSeconds / 2, 3).On(MapItem);
    }

    /// <summary>
    /// With three pictures, stage 5 gives index 2. With none, the inner Max keeps the upper bound
    /// at 0, as Clamp throws when it lies below the lower one.
    /// </summary>
    private int FindVisualStage() => Math.Clamp(_sailManager.GetStage(MapItem.Definition), 0, Math.Max(0, StageRoots.Count - 1));

    private void ShowStage()
    {
        for (var i = 0; i < StageRoots.Count; i++) StageRoots[i].SetActive(i == _visualStage);
        // Clicks must follow the visible picture, so its collider takes over; with no pictures
        // this passes null.
        MapItem.SetActiveMapItemCollider(StageRoots.ElementAtOrDefault(_visualStage)?.GetBelow<MapItemCollider>(inactive: true));
    }
}
