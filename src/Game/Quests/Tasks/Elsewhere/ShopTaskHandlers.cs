/*
 * Covers tasks about logins, purchases, ads and spending, whose hints are sentences that
 * RemarkTaskHandler shows in a tooltip. Purchases and ads subscribe through DeedCounter in
 * Initialize, so signals fired before that aren't counted. The other two handlers subscribe to
 * nothing themselves.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Shop.Ads;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Quests.Tasks.Elsewhere;

/// <summary>Come back day after day. The daily gift reports which day it is.</summary>
public sealed class DailyLoginTaskHandler : RemarkTaskHandler
{
    public override TaskType TaskType => TaskType.DailyLogin;
    protected override string GetTitleKey(QuestTaskModel task) => "task.daily.login";
    protected override string GetHintText() => LocalizationManager.GetLocalizedString("task.hint.daily.login");
}

/// <summary>Buy anything.</summary>
public sealed class MakePurchaseTaskHandler : RemarkTaskHandler, IInitializable
{
    [Inject] private readonly DeedCounter _deeds = null!;

    public override TaskType TaskType => TaskType.MakePurchase;
    /// <summary>
    /// Counts payments, not what they cost or contain: three successful payments add 3.
    /// </summary>
    public void Initialize() => _deeds.Count<PaymentSuccessSignal>(TaskType);
    protected override string GetTitleKey(QuestTaskModel task) => "task.purchase";
    protected override string GetHintText() => LocalizationManager.GetLocalizedString("task.hint.purchase");
}

/// <summary>Watch films to their end.</summary>
public sealed class WatchAdTaskHandler : RemarkTaskHandler, IInitializable
{
    [Inject] private readonly DeedCounter _deeds = null!;

    public override TaskType TaskType => TaskType.WatchAd;
    /// <summary>
    /// Progress hangs on the reward callback, so opening an ad adds nothing by itself.
    /// </summary>
    public void Initialize() => _deeds.Count<AdRewardCallbackSignal>(TaskType);
    /// <summary>
    /// The stored progress alone decides: with a target of 3, the third reward makes the task
    /// ready.
    /// </summary>
    public override bool IsTaskReadyToComplete(QuestTaskModel task) => task.IsProgressComplete();
    protected override string GetTitleKey(QuestTaskModel task) => "task.watch.ad";
    protected override string GetHintText() => LocalizationManager.GetLocalizedString("task.hint.watch.ad");
}

/// <summary>Spend what one has earned. Nothing reports it yet, so content can't ask for it.</summary>
public sealed class SpendExchangeTaskHandler : RemarkTaskHandler
{
    [Inject] private readonly GoodsNames _goodsNames = null!;

    public override TaskType TaskType => TaskType.SpendExchange;
    public override bool IsTaskReadyToComplete(QuestTaskModel task) => task.IsProgressComplete();
    protected override string GetTitleKey(QuestTaskModel task) => "task.spend.exchange";

    /// <summary>
    /// The exchange data is built only to get a name for coins, which fills exchangeName in the
    /// sentence. Nothing is spent here, and the amount in the task plays no part.
    /// </summary>
    protected override string GetHintText() => LocalizationManager.GetLocalizedString(
        "task.hint.spend.exchange", "exchangeName", _goodsNames.Of(new ExchangeData(ExchangeType.Score, ScoreType.Coin, 1)));
}
