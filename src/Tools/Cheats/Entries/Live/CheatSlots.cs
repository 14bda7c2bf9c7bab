using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Popup;

namespace BrindleCove.Tools.Cheats.Entries.Live;

/// <summary>The cave that answers.</summary>
public sealed class CheatSlots : BaseCheat
{
    private const string Multiplier = "RewardMultiplier";
    private const string NoGifts = "NO GIFTS FOR THIS LEVEL";

    [Inject] private readonly SlotManager _slotManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public CheatSlots() => this.MarkAsStarred();

    public override string Icon => "slot";

    public override void Prepare()
    {
        this.SetButtonArgument("Roll", () => _tooltip.AnimateShow(
            _slotManager.DecideSlotRewards() is { } picks ? string.Join('-', picks.Select(pick => pick.Reward.SubType)) : NoGifts, 1));
        this.SetButtonArgument("Activate Remote Config", _slotManager.SetSlotActiveOnRemote);
        this.SetButtonArgument("Show popup", ShowPopup);
        this.SetIntArgument(Multiplier, 1);
    }

    public override void ApplyCheat() { }

    private void ShowPopup()
    {
        if (_slotManager.GetRewardInfoPool() == null) _tooltip.AnimateShow(NoGifts, 1); // the window would close at once
        else _popupManager.Show(new SlotPopupData(null, Math.Max(1, this.GetIntArgument(Multiplier) ?? 1)));
    }
}
