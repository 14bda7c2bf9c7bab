using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>What is dragged out of the window of a bed goes to that bed first. From there on it takes others along.</summary>
public sealed class FirstBed
{
    [Inject] private readonly ITreeFarmManager _treeFarmManager = null!;

    /// <summary>Not the thing on the map: it would keep its whole island after the player has left.</summary>
    private MapItemDefinition? _firstInteractObligatedMapItem;

    public void Await(MapItem bed) => _firstInteractObligatedMapItem = bed.Definition;

    /// <summary>False as long as the first bed wasn't reached. When it is, its light goes out.</summary>
    public bool TryReach(MapItem bed)
    {
        if (_firstInteractObligatedMapItem == null) return true;
        if (bed.Definition != _firstInteractObligatedMapItem) return false;
        RemoveFirstObligation();
        return true;
    }

    private void RemoveFirstObligation()
    {
        _firstInteractObligatedMapItem = null;
        _treeFarmManager.SetSelectedTreeFarm(null, false);
    }
}
