using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>
/// The player's gems. The screen has no word of them before they win their first, but windows in which they count may borrow it.
/// </summary>
public sealed class GemArea() : CounterArea(ScoreType.Gem, BankPopupShowSource.GemHud)
{
    [Inject] private readonly KeptDoors _keptDoors = null!;

    protected override bool WantsToBeSeen => _keptDoors.Has(LiveDoor.Gems) || Transform.Parent?.Object.Get<HudController>() == null;

    protected override void OnStart()
    {
        base.OnStart();
        StartRoutine(AwaitDoors());
    }

    protected override void OnChange()
    {
        base.OnChange();
        if (_keptDoors.Has(LiveDoor.Gems)) return;
        _keptDoors.Open(LiveDoor.Gems);
        CheckLocks();
    }

    private IEnumerator AwaitDoors()
    {
        while (!_keptDoors.IsReady()) yield return null;
        CheckLocks();
    }
}
