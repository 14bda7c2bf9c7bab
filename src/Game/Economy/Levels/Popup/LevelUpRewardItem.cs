using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>A reward of a new level. It is paid when its icon arrives at the counter.</summary>
public sealed class LevelUpRewardItem : Component
{
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly RewardSettler _settler = null!;

    private const float RoomForIcon = 46;

    private ExchangeData _reward = null!; // both are set by Init
    private IReadOnlyList<PromisedReward> _promises = [];

    // Set by the template.
    public AmountParts Parts { get; set; } = null!;

    /// <param name="exchange">What it shows.</param>
    /// <param name="promises">What it brings.</param>
    public void Init(ExchangeData exchange, IReadOnlyList<PromisedReward> promises)
    {
        (_reward, _promises) = (exchange, promises);
        _inventoryInfoProvider.SetIcon(Parts.Icon, exchange);
        Parts.Text.Text = _tweenManager.GetTweenAmountText(exchange);
        var width = Parts.Text.PreferredSize.X + 2;
        Parts.Text.Sized(width, Parts.Text.Rect().Rect.Height);
        this.Sized(RoomForIcon + width, this.Rect().Rect.Height);
    }

    public void CreateRewardTween()
    {
        Parts.Icon.Object.SetActive(false);
        Parts.Text.Object.SetActive(false);

        // By then the row is gone.
        var (settler, promises) = (_settler, _promises);
        _tweenManager.CreateRewardTweenToTarget<MapItemRewardTween>(
            Transform.Position, new RewardTweenData(_reward, null, _inventoryInfoProvider.SetIcon),
            () => settler.Settle(promises));
    }
}
