/*
 * Answers a request for missing items with one fixed tooltip text, whatever the requirements hold.
 * The tooltip is optional: where none is injected, Show does nothing.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.StandIns;

/// <summary>Says that something is missing, and sells nothing.</summary>
public sealed class MissingItemsTooltip : StandIn<IMissingItemsPopUpWrapper>, IMissingItemsPopUpWrapper
{
    private const string Text = "hint.collect.missing.resources";

    [Inject(Optional = true)] private readonly TooltipComponent? _tooltip = null;

    public void Show(IReadOnlyList<ExchangeData> requirements) => _tooltip?.AnimateShow(Text);
}
