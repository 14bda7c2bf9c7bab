using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Economy.Gems;

public sealed class GemSpendConfirmationPopupData() : PopupData("GemSpendConfirmationPopup")
{
    public int Price { get; init; }
    public GemSpendReasonType Reason { get; init; }

    /// <summary>What he gets for it, where the question alone doesn't say.</summary>
    public IReadOnlyList<ExchangeData> Goods { get; init; } = [];
    public Action? OnGemSpendConfirmed { get; init; }
    public Action? OnCancelCallback { get; init; }

    /// <summary>The button that asked is still there.</summary>
    public Func<bool> IsSourceActive { get; init; } = () => true;
}
