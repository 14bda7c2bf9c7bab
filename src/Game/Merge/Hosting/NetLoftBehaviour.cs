using System.Collections;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Album;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>
/// The mended net loft: its door leads to the merge table. A kettle steams while Odda's energy is all there. Then, or when a page of her
/// album waits, an arrow calls, too.
/// </summary>
public sealed class NetLoftBehaviour : BuildingMapItemBehaviour
{
    private static readonly Wait Second = Wait.Seconds(1);

    [Inject] private readonly AlbumManager _albumManager = null!;
    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;
    [Inject] private readonly IStationaryGuideManager _stationaryGuideManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;

    private bool _calls;

    public ParticleEmitter Steam { get; set; } = null!; // set by the template

    public override void Init()
    {
        IsInitialized = true;
        Listen<GuideResetSignal>(RefreshInteractionArrow);
        RefreshView();
    }

    public override void Dispose()
    {
        base.Dispose();
        _stationaryGuideManager.RemoveStationaryGuide(MapItem);
    }

    public override bool MapItemOnClickHandler()
    {
        if (_mergeEventManager.GetActiveEvent() == null)
        {
            TooltipComponent.AnimateShow("merge.loft.closed");
            return false;
        }

        SoundManager.PlaySoundIfExists("netLoftOpen");
        _mergeLaunchManager.StartMerge();
        return true;
    }

    public override void RefreshView()
    {
        if (!IsInitialized) return;
        var isOpen = _mergeEventManager.GetActiveEvent() != null;
        var steams = isOpen && _mergeEnergyManager.IsAtMaxEnergy();
        Steam.SetThrowing(steams);

        var calls = IsWhole && (steams || (isOpen && _albumManager.HasTornPage));
        if (calls == _calls) return;
        _calls = calls;
        RefreshInteractionArrow();
    }

    public override void ExecuteRefreshInteractionArrow()
    {
        if (!IsWhole) return; // whoever mends it has arrows of their own
        _stationaryGuideManager.ShowStationaryGuide(MapItem, _calls && IsReachableForClick());
    }

    private bool IsWhole => _restorationManager.IsRestorationFinished(MapItem.Definition);

    protected override void OnEnable()
    {
        base.OnEnable();
        StartRoutine(WatchKettle());
    }

    /// <summary>The week and the energy are known only some time after the building, and each can change while somebody looks.</summary>
    private IEnumerator WatchKettle()
    {
        while (true)
        {
            RefreshView();
            yield return Second;
        }
    }
}
