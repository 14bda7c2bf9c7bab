using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Beds and buildings that are of use already: the player may work there beside a lesson.</summary>
public sealed class Workplaces
{
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;

    private List<MapItem> _all = [];

    public IEnumerable<MapItem> All => _all.Where(item => item.IsAlive());

    /// <param name="items">All that stand on the map.</param>
    public void Note(IEnumerable<MapItem> items) => _all = [.. items.Where(item => IsOfUse(item.Definition))];

    /// <summary>Beds that wait for the basket.</summary>
    public IEnumerable<MapItem> FindRipe() =>
        All.Where(item => item.Definition.ItemSubType == "Farmbed"
            && _farmManager.GetFarmModel(item.Definition).State == FarmState.Complete);

    private bool IsOfUse(MapItemDefinition building) =>
        building.ItemType.IsBuilding() && !_metaManager.IsMapItemInteractionLockedByQuests(building)
        && (!_restorationManager.IsRestorableMapItem(building) || _restorationManager.IsRestorationFinished(building));
}
