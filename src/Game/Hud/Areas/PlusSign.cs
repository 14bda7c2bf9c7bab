using System.Collections;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>Says that a tap on a counter leads to where more can be had. Nobody is told on their first evening.</summary>
public sealed class PlusSign : Component
{
    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly ShopDoor _shopDoor = null!;

    public Image Picture { get; set; } = null!; // set by the scene

    protected override void OnStart()
    {
        Picture.Enabled = false;
        StartRoutine(Begin());
    }

    private IEnumerator Begin()
    {
        while (!_keptDoors.IsReady()) yield return null;
        Listen<LevelChangedSignal>(Refresh);
        Refresh();
    }

    private void Refresh() => Picture.Enabled = _shopDoor.IsKnown;
}
