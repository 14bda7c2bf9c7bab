using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Popup;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>The cave that answers.</summary>
public sealed class CheatSlots : BaseCheat
{
    private const string Multiplier = "RewardMultiplier";

    [Inject] private readonly SlotManager _slotManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public CheatSlots() => this.MarkAsStarred();

    public override string Icon => "slot";

    public override void Prepare()
    {
        this.SetButtonArgument("Roll", () =>
            _tooltip.AnimateShow(string.Join('-', (_slotManager.DecideSlotRewards() ?? []).Select(reward => reward.Reward.SubType)), 1));
        this.SetButtonArgument("Activate Remote Config", _slotManager.SetSlotActiveOnRemote);
        this.SetButtonArgument("Show popup", () => _popupManager.Show(new SlotPopupData(null, this.GetIntArgument(Multiplier) ?? 1)));
        this.SetIntArgument(Multiplier, 1);
    }

    public override void ApplyCheat() { }
}
