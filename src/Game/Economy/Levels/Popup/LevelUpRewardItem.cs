using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Economy.Levels.Popup;

/// <summary>A reward of a new level. It is paid when its icon arrives at the counter.</summary>
public sealed class LevelUpRewardItem : Component
{
    private const int MostIcons = 5;
    private const float WidthOfWords = 90;

    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly DataManager _dataManager = null!;

    private ExchangeData _reward = null!; // set by Init

    // Set by the template.
    public AmountParts Parts { get; set; } = null!;

    public void Init(ExchangeData exchange)
    {
        _reward = exchange;
        _inventoryInfoProvider.SetIcon(Parts.Icon, exchange);
        Parts.Text.Text = _tweenManager.GetTweenAmountText(exchange);
        if (exchange is { Type: ExchangeType.Score, SubType: ScoreType.MaxEnergy }) // that is more than a number, and needs some air
            Parts.Text.Sized(WidthOfWords, Parts.Text.Rect().Rect.Height).At(Align.LowerCenter, 0, 20);
    }

    /// <param name="level">The new level, under which the reward was committed.</param>
    public void CreateRewardTween(int level)
    {
        Parts.Icon.Object.SetActive(false);
        Parts.Text.Object.SetActive(false);

        // By then the row is gone.
        var payment = new Payment(_reward, level, _exchangeManagerWrapper, _dataManager);
        _tweenManager.CreateRewardTweenToTarget<MapItemRewardTween>(
            Transform.Position, new RewardTweenData(_reward, null, _inventoryInfoProvider.SetIcon), payment.Settle, null, MostIcons, false);
    }

    private sealed record Payment(ExchangeData Reward, int Level, ExchangeManagerWrapper Exchanges, DataManager Data)
    {
        public void Settle()
        {
            try
            {
                foreach (var part in ExperienceManager.GetPartsOf(Reward)) Exchanges.Submit(part, LogConstants.LEVELUP_REWARD, Level);
            }
            catch (Exception e)
            {
                LogManager.sendLogErrorEvent("Cannot give level reward", LogPriority.HIGH, nameof(LevelUpRewardItem), nameof(Settle), e.GetExtra());
            }
            Data.SyncData(false);
        }
    }
}
