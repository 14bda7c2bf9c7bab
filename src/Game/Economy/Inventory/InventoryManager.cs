using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Economy.Inventory;

/// <summary>
/// How much the player holds of everything that is counted. Read it from anywhere. What is earned and spent goes through exchanges,
/// which report it; who keeps a figure of their own here, such as the energy at the merge table, sets it.
/// </summary>
public sealed class InventoryManager : Service
{
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IInventoryDataMapper _dataMapper = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_dataManager];

    /// <exception cref="ArgumentNullException">Things of this type aren't counted.</exception>
    public int GetValue(int type, int subType)
    {
        try
        {
            return CountsOf(type).GetValueOrDefault(InventoryKeys.Of(subType));
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                "Inventory Manager caught exception!", LogPriority.HIGH, nameof(InventoryManager), nameof(GetValue),
                new Dictionary<string, object?>
                {
                    ["InventoryDebug-Type"] = type,
                    ["InventoryDebug-Subtype"] = subType,
                    ["InventoryDebug-DataManagerIsNull"] = _dataManager == null,
                    ["InventoryDebug-DataMapperIsNull"] = _dataMapper == null,
                    ["InventoryDebug-InventoryIsNull"] = e is ArgumentOutOfRangeException,
                    ["InventoryDebug-ExceptionExtra"] = e.GetExtra(),
                });
            throw new ArgumentNullException($"No count of type {type}", e);
        }
    }

    /// <summary>The player holds some or did so once: what is used up stays in the save, with a count of 0.</summary>
    public bool HasEverHeld(int type, int subType) => GetInventoryOfType(type)?.ContainsKey(InventoryKeys.Of(subType)) == true;

    /// <summary>Does nothing if the player holds that much already.</summary>
    public void SetValue(int type, int subType, int value)
    {
        var counts = CountsOf(type);
        var old = counts.GetValueOrDefault(InventoryKeys.Of(subType));
        if (old == value) return;
        counts[InventoryKeys.Of(subType)] = value;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_INVENTORY, Record);
        _signalBus.Fire(new InventoryUpdatedSignal(type, subType, old, value));
    }

    /// <summary>The counts by sub-type, none for a type that isn't counted.</summary>
    public IReadOnlyDictionary<string, int>? GetInventoryOfType(int type) => _dataMapper.GetInventory(Record, type);

    private WispInventoryData Record => _dataManager.GetData<WispInventoryData>(WispDataConstants.WISPDATA_KEYWORD_INVENTORY)!;

    private Dictionary<string, int> CountsOf(int type) =>
        _dataMapper.GetInventory(Record, type) ?? throw new ArgumentOutOfRangeException(nameof(type), type, "Not counted in the inventory");
}
