using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.Rewards.Popup;

/// <summary>A gift on its card, until it flies to its counter.</summary>
public class RewardUIElement : NamedGoods
{
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly RewardSettler _settler = null!;

    private IReadOnlyList<PromisedReward> _promises = [];

    public AmountParts Parts { get; set; } = null!; // set by the template

    public virtual void Init(ExchangeData exchange)
    {
        Name(Parts.Icon, exchange);
        Parts.Text.Text = GetText(exchange);
        _inventoryInfoProvider.SetIcon(Parts.Icon, exchange);
    }

    /// <summary>As <see cref="Init(ExchangeData)"/>, for what it will bring.</summary>
    public void Init(PromisedReward promise) => Init(promise.ExchangeData, [promise]);

    /// <param name="exchange">What it shows.</param>
    /// <param name="submitDataList">What it will bring: together just that.</param>
    public void Init(ExchangeData exchange, IReadOnlyList<PromisedReward> submitDataList)
    {
        _promises = submitDataList;
        Init(exchange);
    }

    /// <summary>A picture of an offer in the place of the gift's own.</summary>
    public void SetSpecialImage(string spriteName) => _inventoryInfoProvider.SetOfferIcon(Parts.Icon, spriteName);

    /// <summary>So many times as large as it is now.</summary>
    public void SetImageSize(float factor) => Transform.LocalScale *= factor;

    /// <summary>
    /// The icon leaves its card, and what was promised is given when it arrives. That happens also when the window and this element
    /// are long gone.
    /// </summary>
    public void CreateRewardTween()
    {
        var (settler, submitDataList) = (_settler, _promises);
        (Parts.Icon.Enabled, Parts.Text.Enabled) = (false, false);
        _tweenManager.CreateRewardTweenToTarget<UIRewardTween>(
            Parts.Icon.Transform.Position, new RewardTweenData(ExchangeData), () => settler.Settle(submitDataList));
    }

    protected virtual string GetText(ExchangeData exchange) => _tweenManager.GetTweenAmountText(exchange);
}
