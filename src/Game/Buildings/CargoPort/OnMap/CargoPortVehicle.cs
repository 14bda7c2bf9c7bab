/*
 * Draws one ship from her slot model and plays her voyages between the berth and a place out of
 * sight. Fit brings the sprites, Refresh takes the model and puts her where her state says, and
 * SendVehicle and ReceiveVehicle sail her. While _isSailing is set, Refresh leaves her place and
 * hull alone, so a signal in mid-voyage does not make her jump. Voyages move the ship's Transform
 * and the swell moves the hull's, so both can run at once.
 */
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Buildings.CargoPort.OnMap;

/// <summary>A ship at her berth, with her barrels on deck. She sails off with them and brings others back.</summary>
public sealed class CargoPortVehicle : Component, IMapItemPart
{
    private const string EmptyBarrel = "open";
    private const string ReadyBarrel = "ready";
    private const string FilledBarrel = "closed";
    private const string GiftBarrel = "gift";

    private const Ease ShipGoingEase = Ease.InQuad;
    private const Ease ShipComingEase = Ease.OutQuad;
    private const float SailSeconds = 10;
    private const float Sway = 0.03f;
    private const float SwaySeconds = 2.4f;

    /// <summary>Beyond what is seen from the shore at the farthest zoom, also in a wide window.</summary>
    private static readonly Vector3 FarAway = new(-52, -10, 0);

    private readonly Dictionary<string, Sprite?> _barrelLooks = [];
    private CargoVehicleSlotModel? _cargoVehicleSlotModel;
    private Tweener? _swell;
    private bool _isSailing;

    // Set by the template.
    public SpriteRenderer Hull { get; set; } = null!;
    public List<SpriteRenderer> Barrels { get; } = [];
    public BoxCollider Outline { get; set; } = null!;
    public ClickableBoxCollider CargoPortCollider { get; set; } = null!;
    public Vector3 Berth { get; set; }

    /// <summary>None before she was first seen.</summary>
    public CargoVehicleSlotModel? GetSlotModel() => _cargoVehicleSlotModel;

    public void Fit(MapItemDefinition definition, Func<SpriteNameAtlasTuple, Sprite?> sprites)
    {
        Hull.Sprite = sprites(new("cutter", MapItemBuilder.WorldAtlas));
        // The area that takes taps follows the sprite; without a sprite it keeps the size it had.
        if (Hull.Sprite?.Area is { } area) (Outline.Size, Outline.Center) = (new(area.Size, 0.01f), new(area.Center, 0));
        foreach (var look in (string[])[EmptyBarrel, ReadyBarrel, FilledBarrel, GiftBarrel])
            _barrelLooks[look] = sprites(new("deck-barrel-" + look, MapItemBuilder.WorldAtlas));
    }

    public void Refresh(int sortingOrder, CargoVehicleSlotModel slot)
    {
        _cargoVehicleSlotModel = slot;
        Object.SetActive(slot.IsVehiclePurchased);
        if (!slot.IsVehiclePurchased) return;
        foreach (var part in Barrels.Append(Hull)) part.Order = sortingOrder;
        if (!_isSailing)
        {
            var isAway = slot.State == CargoVehicleState.Gone;
            // A berth at (-5.9, -3.6, -0.1) gives (-57.9, -13.6, -0.1) when she is away; the depth
            // stays the same.
            Transform.LocalPosition = isAway ? Berth + FarAway : Berth;
            Hull.Enabled = !isAway;
            Rock();
        }

        // After the hull is settled, because barrels are shown only on a hull that is enabled.
        RefreshBarrels();
    }

    public void SendVehicle() => Sail(Berth, Berth + FarAway, ShipGoingEase);
    public void ReceiveVehicle() => Sail(Berth + FarAway, Berth, ShipComingEase);

    public void RefreshBarrels()
    {
        var orders = _cargoVehicleSlotModel?.Orders ?? [];
        for (var i = 0; i < Barrels.Count; i++)
        {
            Barrels[i].Enabled = i < orders.Count && Hull.Enabled;
            // A look that Fit has not loaded gives a null sprite instead of an exception. Barrels
            // beyond the orders keep their old sprite, as they are disabled anyway.
            if (i < orders.Count) Barrels[i].Sprite = _barrelLooks.GetValueOrDefault(LookOf(orders[i].OrderState));
        }
    }

    protected override void OnDisable()
    {
        Tween.Kill(Transform);
        _swell?.Kill();
        // Cleared by hand, since the voyage was cut short. Left set, it would keep the next
        // Refresh from putting her where her state says.
        _isSailing = false;
    }

    private static string LookOf(CargoOrderState state) => state switch
    {
        CargoOrderState.OrderReady => ReadyBarrel,
        CargoOrderState.Completed => FilledBarrel,
        CargoOrderState.RewardReady => GiftBarrel,
        _ => EmptyBarrel,
    };

    /// <summary>Out of sight she is gone.</summary>
    private void Sail(Vector3 from, Vector3 to, Ease ease)
    {
        // A voyage still under way would pull at the same Transform as the new one.
        Tween.Kill(Transform);
        // The hull goes on before RefreshBarrels, or the barrels would stay hidden for the whole
        // voyage. The end of the voyage keeps the same order.
        _isSailing = Hull.Enabled = true;
        RefreshBarrels();
        Transform.LocalPosition = from;
        Transform.LocalMoveTo(to, SailSeconds).Eased(ease).On(Transform).OnComplete(() =>
        {
            _isSailing = false;
            Hull.Enabled = to == Berth;
            RefreshBarrels();
        });
    }

    /// <summary>On the swell, never in step with the others.</summary>
    private void Rock()
    {
        if (_swell is { IsPlaying: true }) return; // she would jump with every harvest
        Hull.Transform.LocalPosition = Vector3.Zero;
        // The delay is a third of a swing for each slot: slot 0 starts at once, slot 1 after 0.8
        // seconds, slot 2 after 1.6.
        _swell = Hull.Transform.LocalMoveTo(new(0, Sway, 0), SwaySeconds).Eased(Ease.InOutSine).Repeat(-1, LoopKind.Yoyo)
            .After(_cargoVehicleSlotModel!.SlotId * SwaySeconds / 3).On(Hull);
    }
}
