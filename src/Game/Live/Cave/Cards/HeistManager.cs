/*
 * Runs one card game at a time by signals. HeistStartSignal makes it deal a HeistDeck and show
 * HeistPopup; each HeistCardOpenedSignal is then counted under the gift of its card. The third
 * card of a gift ends the game: the gift is committed and goes out with its cards in
 * HeistCardsMatchedSignal, which the popup answers with the ending.
 */
using System.Collections;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>The cards behind three vault tokens: the first gift of which three cards are turned is the player's.</summary>
public sealed class HeistManager : Manager
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IHeistInfoManager _heistInfoManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;

    /// <summary>
    /// Keyed by object and not by content: HeistDeck puts one ExchangeData object under all cards
    /// of a kind, so kinds stay apart even if their contents are alike.
    /// </summary>
    private readonly Dictionary<ExchangeData, List<HeistUICardItem>> _matchedCards = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// Steps of 1 leave amounts as they are until InitializeManager reads the configured ones. With
    /// 5, 10 and 100, 17 becomes 15, 237 becomes 230 and 1234 becomes 1200.
    /// </summary>
    private HeistRounding _rounding = new(1, 1, 1);
    private bool _isFinished;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_heistInfoManager, _configurationManager];

    public bool IsMatched(ExchangeData reward) =>
        _matchedCards.TryGetValue(reward, out var cards) && cards.Count >= HeistDeck.MATCH_AMOUNT_TO_FINISH;

    protected override IEnumerator InitializeManager()
    {
        _rounding = new(
            _configurationManager.GetIntConfiguration("Heist.Reward.Interval.Above.Ten", 5),
            _configurationManager.GetIntConfiguration("Heist.Reward.Interval.Above.Hundred", 10),
            _configurationManager.GetIntConfiguration("Heist.Reward.Interval.Above.Thousand", 100));
        Listen<HeistStartSignal>(StartGame);
        Listen<HeistCardOpenedSignal>(signal => Turn(signal.Card));
        SetManagerReady();
        yield break;
    }

    private void StartGame(HeistStartSignal signal)
    {
        // An open popup means a game is running, and dealing anew would wipe its counts.
        if (_popupManager.IsOpen<HeistPopup>() || _heistInfoManager.GetGameInfo(signal.Type.ToString()) is not { } game
            || _heistInfoManager.GetRewardPool(game) is not { } pool) return;
        var deck = new HeistDeck(game, pool, signal.RewardMultiplier, _rounding);
        // The deck is empty when the grid has fewer than three cards or no gift in the pool has a
        // weight above 0.
        if (deck.Cards.Count == 0) return;
        _matchedCards.Clear();
        _isFinished = false;
        LogManager.LogAction(LogConstants.HEIST_ACTIVATED);
        _popupManager.Show(new HeistPopupData(deck, game.GridWidth));
    }

    private void Turn(HeistUICardItem card)
    {
        if (_isFinished) return;
        var cards = _matchedCards.GetOrCreate(card.Reward);
        cards.Add(card);
        LogManager.LogAction(LogConstants.HEIST_POT_BREAK, 0,
            new Dictionary<string, object?> { ["CardData"] = card.Reward.ExchangeToString() });
        if (!IsMatched(card.Reward)) return;

        // Set before the signal goes out, so cards opened from here on count no more and the list
        // handed over doesn't grow.
        _isFinished = true;
        var gift = _exchangeManagerWrapper.Commit(card.Reward, LogConstants.HEIST_REWARD_EARNED, card.Reward.SubType);
        _signalBus.Fire(new HeistCardsMatchedSignal(gift, cards));
        LogManager.LogAction(LogConstants.HEIST_REWARD_EARNED);
    }
}
