using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.Rewards.Popup;

/// <summary>A gift on its card, until it flies to its counter.</summary>
public class RewardUIElement : Component
{
    private const int MostIcons = 5;

    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly RewardSettler _settler = null!;

    public AmountParts Parts { get; set; } = null!; // set by the template

    /// <summary>What it shows.</summary>
    public ExchangeData ExchangeData { get; private set; } = null!; // set by Init

    public virtual void Init(ExchangeData exchange)
    {
        ExchangeData = exchange;
        Parts.Text.Text = GetText(exchange);
        _inventoryInfoProvider.SetIcon(Parts.Icon, exchange);
    }

    /// <summary>
    /// The icon leaves its card, and the reward is paid when it arrives. That happens also when the window and this element are
    /// long gone.
    /// </summary>
    /// <param name="submitDataList">What is paid: one entry, or several that are shown as one.</param>
    /// <param name="skipSubmit">Somebody else pays.</param>
    public void CreateRewardTween(IReadOnlyList<SubmitData> submitDataList, bool skipSubmit)
    {
        var settler = _settler;
        (Parts.Icon.Enabled, Parts.Text.Enabled) = (false, false);
        _tweenManager.CreateRewardTweenToTarget<UIRewardTween>(
            Parts.Icon.Transform.Position, new RewardTweenData(ExchangeData), () =>
            {
                if (!skipSubmit) settler.Settle(submitDataList);
            }, null, MostIcons, false);
    }

    protected virtual string GetText(ExchangeData exchange) => _tweenManager.GetTweenAmountText(exchange);
}
