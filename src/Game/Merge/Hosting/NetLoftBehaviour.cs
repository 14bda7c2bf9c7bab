using System.Collections;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Events;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>The mended net loft: its door leads to the merge table.</summary>
public sealed class NetLoftBehaviour : BuildingMapItemBehaviour
{
    private static readonly Wait Second = Wait.Seconds(1);

    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;

    /// <summary>The kettle on the stove: it says that Odda's energy is all there, and nothing else ever does.</summary>
    public ParticleEmitter Steam { get; set; } = null!; // set by the template

    public override void Init()
    {
        IsInitialized = true;
        RefreshView();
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
        var steams = _mergeEventManager.GetActiveEvent() != null && _mergeEnergyManager.IsAtMaxEnergy();
        if (steams && !Steam.IsPlaying) Steam.Play();
        else if (!steams) Steam.Stop();
    }

    public override void ExecuteRefreshInteractionArrow() { }

    protected override void OnEnable() => StartRoutine(WatchKettle());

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
