/*
 * Shows the dealt cards beside the list of gifts and sees that a won gift reaches the player.
 * HeistManager counts the turned cards; its HeistCardsMatchedSignal starts the ending here, after
 * which HeistRewardPopup takes the gift over. This popup stays open until that window is claimed
 * and hides it.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>Cards to be turned. Who leaves before three are alike gets nothing, so only the cross leads out, and it asks first.</summary>
public sealed class HeistPopup : GamePopup<HeistPopupData>
{
    private const string TITLE_REWARD_POPUP = "rewardpopup.heist.title";

    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly List<HeistUICardItem> _generatedCards = [];
    /// <summary>
    /// The won gift while this popup answers for it: from the match until the reward window takes
    /// over. While it is set, the cross does nothing and closing keeps the gift.
    /// </summary>
    private PromisedReward? _owedReward;

    // All of these are set by the template.
    public IReadOnlyList<Sprite> RewardUIElementIcons { get; set; } = [];
    public IReadOnlyList<HeistRewardArea> RewardAreas { get; set; } = [];
    public Grid GridArea { get; set; } = null!;
    public RectTransform TweenRoot { get; set; } = null!;
    public HeistMatchAnimationController MatchAnimation { get; set; } = null!;

    public IReadOnlyList<HeistUICardItem> GetAllUICardItems() => _generatedCards;

    public override void OnCrossPressed()
    {
        if (_owedReward != null) return;
        PopupManager.Show(new ConfirmationPopupData(
            "cave.cards.leave.title", "cave.cards.leave.text", null, "verb.stay", null, "cave.cards.leave.button", () =>
            {
                // The third card may have been matched while the question stood open; then the
                // ending goes on and the popup stays.
                if (_owedReward == null) CloseIfOpen();
            }, escapeBehaviour: ConfirmationPopupData.EscapeAction.CallAccept));
    }

    public override void OnEscapePressed() { }
    public override void OnOutsideClick() { }

    public override void OnClose()
    {
        base.OnClose();
        _owedReward?.Keep();
        _owedReward = null;
    }

    protected override void OnStart()
    {
        var kinds = Data.Deck.GetOrderedRewardTypes();
        for (var i = 0; i < RewardAreas.Count; i++)
        {
            RewardAreas[i].Object.SetActive(i < kinds.Count);
            // The place in this list decides the icon, and the cards below look theirs up by the
            // same place, so list and cards show the same face.
            if (i < kinds.Count) RewardAreas[i].Init(kinds[i], RewardUIElementIcons[i]);
        }

        GridArea.Columns = Data.Columns;
        foreach (var reward in Data.Deck.Cards)
        {
            var card = HeistTemplates.Card.Create(GridArea.Transform);
            card.Init(reward, RewardUIElementIcons[kinds.IndexOf(reward)], TweenRoot);
            _generatedCards.Add(card);
        }

        MatchAnimation.BlackOut.Object.SetActive(false);
        Listen<HeistCardsMatchedSignal>(OnMatched);
    }

    private void OnMatched(HeistCardsMatchedSignal signal)
    {
        // Taken first, so that the gift is kept even if the popup closes during the ending.
        _owedReward = signal.Gift;
        _signalBus.Fire(new HeistFinishSignal(HeistType.Default));
        this.Frame().CloseButton.Object.SetActive(false);
        StartRoutine(PlayEnd(signal));
    }

    private IEnumerator PlayEnd(HeistCardsMatchedSignal signal)
    {
        yield return MatchAnimation.Play(_generatedCards, signal.MatchedCardItems, TweenRoot.Position);
        if (IsClosing) yield break; // closing has given them the gift
        _owedReward = null; // the window that opens now brings it
        var window = PopupManager.Show(new RewardPopupData(nameof(HeistRewardPopup))
        {
            TranslationKey = TITLE_REWARD_POPUP,
            Promises = [signal.Gift],
            SkipRewardTween = true,
            ComesByItself = true,
        });
        // Without a window nobody else holds the gift: it is owed here again, and hiding the popup
        // makes OnClose keep it.
        if (window != null) yield break;
        _owedReward = signal.Gift;
        PopupManager.Hide(this);
    }
}

/// <param name="deck">The game.</param>
/// <param name="columns">Cards in a row.</param>
public sealed class HeistPopupData(HeistDeck deck, int columns) : PopupData(nameof(HeistPopup))
{
    public HeistDeck Deck => deck;
    public int Columns => columns;
}
