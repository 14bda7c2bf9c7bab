using BrindleCove.Game.Buildings;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Merge.Events;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>The mended net loft: its door leads to the merge table.</summary>
public sealed class NetLoftBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;

    public override void Init() => IsInitialized = true;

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

    public override void RefreshView() { }
    public override void ExecuteRefreshInteractionArrow() { }
}
