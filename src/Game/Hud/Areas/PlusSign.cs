using System.Collections;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Unlocks;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>
/// Says that a tap on a counter leads to where more can be had. Nobody is told on their first evening, nor without asking for offers.
/// </summary>
public sealed class PlusSign : Component
{
    public const float RoomForSign = 36;
    private const float RoomWithoutSign = 22;

    [Inject] private readonly KeptDoors _keptDoors = null!;
    [Inject] private readonly ShopDoor _shopDoor = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    public Image Picture { get; set; } = null!; // both are set by the scene

    /// <summary>Stands in the middle of what is left of the counter.</summary>
    public Label Number { get; set; } = null!;

    protected override void OnStart()
    {
        Show(false);
        StartRoutine(Begin());
    }

    private IEnumerator Begin()
    {
        while (!_keptDoors.IsReady()) yield return null;
        Listen<LevelChangedSignal>(Refresh);
        Listen<GemOffersSwitchedSignal>(Refresh);
        Refresh();
    }

    private void Refresh() => Show(_shopDoor.IsKnown && _gemOffers.AreOn);

    private void Show(bool isShown)
    {
        Picture.Enabled = isShown;
        var place = Number.RectTransform;
        place.AnchoredPosition = place.AnchoredPosition with { X = isShown ? -RoomForSign : -RoomWithoutSign };
    }
}
