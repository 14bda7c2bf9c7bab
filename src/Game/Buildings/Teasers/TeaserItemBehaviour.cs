using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Teasers;

/// <summary>Something that tells of what is still to come. An arrow stays over it until the player has looked.</summary>
public sealed class TeaserItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    public ITemplate? ArrowTemplate { get; set; } // set by the template

    public override void Init()
    {
        _stationaryGuideManager.AddStationaryGuide(MapItem, ArrowTemplate);
        IsInitialized = true;
    }

    public override void Dispose()
    {
        base.Dispose();
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    public override bool MapItemOnClickHandler()
    {
        MapItem.OnClick();
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
        _popupManager.Show<TeaserPopup>();
        return true;
    }

    public override void RefreshView() { }
    public override void ExecuteRefreshInteractionArrow() { }
}
