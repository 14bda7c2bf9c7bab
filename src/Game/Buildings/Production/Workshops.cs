using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Buildings.Production;

/// <summary>
/// The workshops of all maps. <see cref="ProductionManager"/> keeps them in the save; whoever works on them finds them here.
/// </summary>
internal sealed class Workshops
{
    public MapModelCollection<MapProductionsModel> Maps { get; } = new();

    /// <summary>
    /// Comes before anybody hears of a change: should one of them fail, nobody is to pay or to get the same once more. Set by their keeper.
    /// </summary>
    public Action Save { get; set; } = null!;

    public IEnumerable<ProductionModel> All => Maps.GetAllModels().Values.SelectMany(map => map.ModelDataById.Values);

    /// <summary>None for one that nobody has used yet.</summary>
    public ProductionModel? Find(MapItemDefinition building) => Maps.GetModel(building.MapIndex)?.Find(building.Id);

    public List<ProductionSlotModel> SlotsOf(MapItemDefinition building) => Find(building)?.Slots ?? [];

    public IEnumerable<ProductionModel> OfMap(string mapIndex) => Maps.GetModel(mapIndex)?.ModelDataById.Values.AsEnumerable() ?? [];
}
