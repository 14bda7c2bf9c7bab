/*
 * Drives a map building whose click opens a popup. An arrow is put up in
 * ExecuteRefreshInteractionArrow and taken away by a click or by Dispose. Both sides share
 * _isSeen, which lives in memory only: Init clears it, a click sets it, and the story and map
 * signals may ask for the arrow again until then.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Teasers;

/// <summary>Tells of what is still to come. Once the player may look, an arrow calls until they have, anew at each visit.</summary>
public sealed class TeaserItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private bool _isSeen;

    public ITemplate? ArrowTemplate { get; set; } // set by the template

    public override void Init()
    {
        (_isSeen, IsInitialized) = (false, true);
        RefreshInteractionArrow();
    }

    public override void Dispose()
    {
        base.Dispose();
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    public override bool MapItemOnClickHandler()
    {
        MapItem.OnClick();
        // Set before the guide goes, so that a later signal finds it true and does not put the
        // arrow back.
        _isSeen = true;
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
        _popupManager.Show<TeaserPopup>();
        return true;
    }

    public override void RefreshView() { }

    public override void ExecuteRefreshInteractionArrow()
    {
        if (!_isSeen && CheckQuestRequirement(triggerQuestRequireAction: false) && IsReachableForClick())
            _stationaryGuideManager.AddStationaryGuide(MapItem, ArrowTemplate);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<StoryQuestActivatedSignal>(CallIfOpen);
        Listen<MapItemDataRemovedPostReachableCalculationsSignal>(CallIfOpen);
    }

    private void CallIfOpen()
    {
        // A signal may arrive once OnEnable has run but before Init; it is dropped, since Init
        // refreshes the arrow itself.
        if (IsInitialized) RefreshInteractionArrow();
    }
}
