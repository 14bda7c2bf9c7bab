using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <summary>The kitchen while it is open: orders at the left, the chosen one at the right, the way to the gifts above.</summary>
public sealed class TavernOpenStateView : Component
{
    [Inject] private readonly ITavernManager _tavernManager = null!;

    private MapItemDefinition _definition = null!; // set by Init

    // Set by the template.
    public TavernOrdersArea OrdersArea { get; set; } = null!;
    public TavernOrderInfoView OrderInfoView { get; set; } = null!;
    public TavernRewardTrackItem RewardTrackItem { get; set; } = null!;
    public ClockParts RemainingUpTimeUI { get; set; } = null!;

    public void Init(TavernPopup popup, MapItemDefinition definition)
    {
        _definition = definition;
        OrderInfoView.Init(definition, OrdersArea);
        RewardTrackItem.Init(popup, definition, OrdersArea);
        OrdersArea.FillOrderItems(definition);
    }

    public void Activate()
    {
        OrdersArea.Activate();
        RewardTrackItem.Activate();
        RemainingUpTimeUI.Count(() => _tavernManager.GetTavernRemainingUpTime(_definition.MapIndex, _definition.Id!));
    }
}
