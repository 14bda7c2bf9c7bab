using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Merchant.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Buildings.Merchant;

/// <summary>The chest that a market's customers fill: how many coins it takes, and what is in it.</summary>
internal sealed class MerchantChest
{
    private const int Step = 5;
    private const int TargetOfOtherOpenings = 20;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;

    public int FirstTarget(bool isDefaultTutorial) =>
        isDefaultTutorial ? MerchantKeys.InitialTarget(_configurationManager) : TargetOfOtherOpenings;

    public static int GetProgressRewardTarget(MerchantProgressRewardPool pool, int level) =>
        Math.Max(1, (int)MathF.Ceiling(pool.Level_K * MathF.Pow(level, pool.Level_A)) / Step * Step);

    /// <summary>Most of it is what the player has least of.</summary>
    public List<ExchangeData> Draw(MerchantProgressRewardPool pool, int level)
    {
        var least = (int)MathF.Ceiling(pool.K_min * MathF.Pow(level, pool.A_min));
        var most = Math.Max(least, (int)MathF.Ceiling(pool.K_max * MathF.Pow(level, pool.A_max)));
        var amounts = pool.ResourceItems.ConvertAll(_ => Chance.Play.Next(least, most + 1)).OrderDescending();
        var scarcest = Enumerable.Range(0, pool.ResourceItems.Count)
            .OrderBy(place => _inventoryManager.GetValue(ExchangeType.ResourceItem, pool.ResourceItems[place]));
        var gifts = scarcest.Zip(amounts).ToDictionary(gift => gift.First, gift => gift.Second); // by place: goods may be listed twice
        return
        [
            .. pool.ResourceItems.Select((item, place) => new ExchangeData(ExchangeType.ResourceItem, item, gifts[place])),
            new(ExchangeType.Score, ScoreType.Energy, MerchantKeys.ChestEnergy(_configurationManager)),
        ];
    }

    /// <summary>Books it at once. It is shown by the market's window if that is open.</summary>
    /// <param name="contents">What is in it.</param>
    /// <param name="shown">Called when that window has shown it.</param>
    public void Give(List<ExchangeData> contents, Action shown)
    {
        LogManager.LogAction(LogConstants.MERCHANT_PROGRESS_COMPLETE);
        if (_popupManager.GetActivePopup<MerchantPopup>() is not { } window)
        {
            _rewardGiver.Give(contents, LogConstants.MERCHANT_PROGRESS_COMPLETE, "rewardpopup.merchantprogress.titletext");
            return;
        }

        window.StartChestRewardSequence(new(
            _exchangeManagerWrapper.HandleConditionalExchange(contents, LogConstants.MERCHANT_PROGRESS_COMPLETE), shown));
    }
}
