using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Live.Cascades;

/// <summary>
/// Takes a track's tokens away whenever its status is told. They only carry progress to the track, which keeps its own count:
/// nobody may show or spend them.
/// </summary>
public sealed class CascadeInventoryResetter : Manager
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_inventoryManager];

    protected override IEnumerator InitializeManager()
    {
        Listen<CascadeStatusSignal>(OnCascadeStatusChanges);
        SetManagerReady();
        yield break;
    }

    private void OnCascadeStatusChanges(CascadeStatusSignal signal) => ResetCascadeTokenAmount(signal.Token);

    private void ResetCascadeTokenAmount(ExchangeData token)
    {
        LogManager.LogAction(LogConstants.CASCADE_INVENTORY_RESET, token.SubType);
        _inventoryManager.SetValue(token.Type, token.SubType, 0);
    }
}
