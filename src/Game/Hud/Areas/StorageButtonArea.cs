namespace BrindleCove.Game.Hud.Areas;

/// <summary>A second way to the storage, at the lower edge.</summary>
public sealed class StorageButtonArea : HudAreaBaseComponent
{
    [Inject] private readonly InventoryArea _inventoryArea = null!;

    public Button Button = null!; // set by the scene

    public override void RefreshView() { }

    protected override void OnEnable() => Button.Clicked.Add(_inventoryArea.OpenStorage);

    protected override void OnDisable()
    {
        base.OnDisable();
        Button.Clicked.RemoveAll();
    }
}
