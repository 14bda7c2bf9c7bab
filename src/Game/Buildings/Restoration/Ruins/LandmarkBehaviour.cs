using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Items.Behaviours;

namespace BrindleCove.Game.Buildings.Restoration.Ruins;

/// <summary>A mended building in which nothing can be done: a touch says what it is good for.</summary>
public sealed class LandmarkBehaviour : MapItemBehaviour
{
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public override void Init() => IsInitialized = true;

    public override bool MapItemOnClickHandler()
    {
        if (!_restorationManager.IsRestorationFinished(MapItem.Definition)) return false;
        MapItem.OnClick();
        _tooltip.AnimateShow($"building.{MapItem.Definition.ItemSubType}.use");
        return true;
    }
}
