using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Company.Letters;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Company.Clans.Board;

/// <summary>
/// Whoever had a part in what the clan has done gets their share by letter. It is theirs as soon as they see it, and waits while they want
/// no company.
/// </summary>
public sealed class ClanBoardGifts : Component, IGreeting
{
    public const string Window = "ClanBoardRewardPopup";

    private const string Title = "clan.board.reward";

    [Inject] private readonly IMessageManager _messageManager = null!;
    [Inject] private readonly IMessageExpireHandler _expireHandler = null!;
    [Inject] private readonly ClanPayments _clanPayments = null!;
    [Inject] private readonly RewardGiver _rewardGiver = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;

    /// <summary>All that has come since the start. The last of it may still wait for a quiet moment.</summary>
    private readonly List<PromisedReward> _gifts = [];

    private bool _hasGreeted;

    public GreetingOrder Order => GreetingOrder.Gift;

    public void Greet()
    {
        _hasGreeted = true;
        GiveAll();
    }

    protected override void OnStart()
    {
        _messageManager.MessageArrived += OnMessageArrived;
        Listen<CompanySwitchedSignal>(OnCompanySwitched);
    }

    protected override void OnDestroy() => _messageManager.MessageArrived -= OnMessageArrived;

    private void OnMessageArrived(IReadOnlyList<WispMessageInfo> messages)
    {
        if (messages.Any(message => message.MessageType == WispMessageType.CounterServiceMessage)) GiveAll();
    }

    /// <summary>Whoever wants no company any more gets what is still to be shown without a word of their neighbours.</summary>
    private void OnCompanySwitched()
    {
        if (_companySwitch.IsOn) GiveAll();
        else _rewardSettler.SettleUnseen(Window, _gifts);
    }

    private void GiveAll()
    {
        if (!_hasGreeted || !_companySwitch.IsOn) return;
        foreach (var letter in _messageManager.GetMessages(WispMessageType.CounterServiceMessage))
        {
            if (!_clanPayments.IsPaid(letter.MessageId)) Give(letter);
            _messageManager.RemoveMessage(letter, immediateCheck: false);
        }
    }

    private void Give(WispMessageInfo letter)
    {
        var goods = ((WispCounterServiceMessage)letter.Message).Data.Rewards;
        _gifts.AddRange(_rewardGiver.Give([.. goods], LogConstants.CLAN, Title, window: Window, comesUnasked: true));
        _clanPayments.NotePaid(letter.MessageId, _expireHandler.GetExpireTime(letter.MessageType));
    }
}
