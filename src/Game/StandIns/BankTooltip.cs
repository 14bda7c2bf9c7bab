/*
 * Answers a request to open the bank with a signal and a tooltip, both chosen by the requested tab
 * alone.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Bank;

namespace BrindleCove.Game.StandIns;

/// <summary>There is no bank: says where the thing comes from, while its counter shakes.</summary>
public sealed class BankTooltip : StandIn<IBankPopupOpener>, IBankPopupOpener
{
    private const string NotEnoughGems = "ui.bank.popup.tooltip.notenoughgem";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject(Optional = true)] private readonly TooltipComponent? _tooltip = null;

    public void Open(BankPopupShowSource source, int preSelectTab)
    {
        // Fired before the tooltip and without depending on it, so listeners hear of the request
        // even where no tooltip is injected.
        _signalBus.Fire(new BankUnavailableSignal(preSelectTab));
        // Gems have a text of their own; any other tab puts its number into the key, so 7 gives
        // "scoreItem_7_info".
        _tooltip?.AnimateShow(preSelectTab == ScoreType.Gem
            ? NotEnoughGems
            : string.Create(CultureInfo.InvariantCulture, $"scoreItem_{preSelectTab}_info"));
    }
}
