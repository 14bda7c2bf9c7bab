using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Payments;
using BrindleCove.Game.Shop.Payments.Popup;

namespace BrindleCove.Game.Shop.Offers.Chain.Popup;

/// <summary>
/// The gangway over the game. The first card can be taken; then it goes, the others step up, and it comes back at the end with what is
/// next.
/// </summary>
public sealed class ChainOfferPopup : BrcBasePopup
{
    private const float StepSeconds = 0.5f;
    private const float SecondsBetweenSteps = 0.15f;

    /// <summary>What was taken flies to its counter first.</summary>
    private const float SecondsBeforeSlide = 1.2f;

    /// <summary>It takes longer to look into.</summary>
    private const float SecondsForChest = 1;

    [Inject] private readonly ChainOfferManager _chainOfferManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly Checkout _checkout = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;

    private readonly List<ChainOfferStageView> _stageQueue = [];
    private ChainOfferTheme _theme = new(null);
    private int _firstIndex;
    private bool _canInteract = true;

    public IReadOnlyList<ChainOfferStageView> StageViews { get; set; } = []; // all of these are set by the template, from left to right

    /// <summary>Where the cards stand, and how large they are there.</summary>
    public IReadOnlyList<(Vector2 Place, float Scale)> Places { get; set; } = [];
    public IReadOnlyList<Image> Arrows { get; set; } = [];
    public RectTransform ArrowContainer { get; set; } = null!;
    public Button CloseButton { get; set; } = null!;
    public Label TitleText { get; set; } = null!;
    public ClockParts Timer { get; set; } = null!;
    public TooltipComponent LockedText { get; set; } = null!;

    /// <summary>Where that text points at a card.</summary>
    public RectTransform LockedTextTransform { get; set; } = null!;

    /// <summary>The one that can be taken.</summary>
    public ChainOfferStageView Primary => _stageQueue[0];

    public override float BlockerTransparency => 0;
    public override bool CanFreezeCamera => false;
    public override bool HidesCounters => true;

    public override void OnClose()
    {
        if (IsClosing) return;
        base.OnClose();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        var (isReady, isActive) = (_chainOfferManager.IsReady(), _chainOfferManager.IsActive(_levelManager.GetLevel()));
        if (!isReady || !isActive)
        {
            App.Log(LogKind.Warning, "Popup cannot be opened\n Manager ready:" + isReady
                + "\n Remote ready:" + _chainOfferManager.IsRemoteActive() + "\n Offer active:" + isActive);
            PopupManager.Hide(this); // it has ended while this waited for its turn
            return;
        }

        CloseButton.Clicked.Add(() => PopupManager.Hide(this));
        var offer = _chainOfferManager.GetCurrentChainOfferData()!;
        TitleText.Text = _localizationManager.GetLocalizedString(offer.ChainOfferName);
        _theme = new(offer.ThemeProperties);
        Timer.Count(_chainOfferManager.GetRemainingTime());
        Listen<ChainOfferFinishSignal>(CloseIfOpen);
        Listen<ChainOfferPrimaryStageChangedSignal>(OnStageTaken);
        Listen<PaymentSuccessPopupClosedSignal>(signal =>
        {
            // It may have come in a letter, and then nobody has taken a card.
            var isTaken = _chainOfferManager.GetLastCompletedStageIndex() > _firstIndex;
            if (isTaken && signal.Package.Category == OfferConstants.IapChainOfferCategory) PlayTweens();
        });
        Listen<ChainOfferStageClaimFailedSignal>(() => _canInteract = true);

        _stageQueue.AddRange(StageViews);
        Fill();
        for (var i = 0; i < _stageQueue.Count; i++)
        {
            var view = _stageQueue[i];
            Place(view, i);
            view.ClaimButton.Clicked.Add(() => OnClaimClicked(view));
            view.Cover.Clicked.Add(() => PlayTextTween(view));
        }
    }

    private void Fill()
    {
        _firstIndex = _chainOfferManager.GetLastCompletedStageIndex();
        for (var i = 0; i < _stageQueue.Count; i++) Populate(_stageQueue[i], i);
    }

    private void OnClaimClicked(ChainOfferStageView view)
    {
        if (!_canInteract || IsClosing || view != Primary) return;
        if (!_chainOfferManager.IsPrimary(view.Package))
        {
            Fill(); // the backend has sent other packages since, and this one would open nothing
            return;
        }
        _checkout.Buy(
            view.Package, () => _canInteract = false, price => _bankPopupOpener.Open(BankPopupShowSource.Offer, price.SubType),
            () => !IsClosing && _chainOfferManager.IsPrimary(view.Package));
    }

    private void OnStageTaken()
    {
        if (Primary.Package.IsFree) PlayTweens(); // what was paid for is shown in a window of its own first
    }

    private void PlayTweens()
    {
        if (IsClosing) return;
        _canInteract = false; // what comes in a letter was taken without a click
        if (Primary.IsChest) OpenChest();
        else Primary.LetFly();
        PlaySlideAnimation();
    }

    private void OpenChest()
    {
        PopupManager.Show(new AnimatedRewardPopupData
        {
            TranslationKey = "chain.offer.chest.reward.popup.title",
            Promises = PromisedReward.Kept(Primary.GetAllExchangeData()),
            Chest = Primary.RewardAreas[0].ChestItem!.IconImage,
        });
    }

    private void PlaySlideAnimation()
    {
        var (taken, start) = (Primary, SecondsBeforeSlide);
        var sequence = Tween.Sequence();
        HideArrows(sequence, start);
        if (taken.IsChest) start += SecondsForChest;
        sequence.Insert(start, taken.Transform.ScaleTo(0, StepSeconds));
        sequence.CallAt(start + StepSeconds, () => MoveToEnd(taken));
        for (var i = 1; i < _stageQueue.Count; i++)
        {
            var (view, (place, scale)) = (_stageQueue[i], Places[i - 1]);
            start += SecondsBetweenSteps;
            sequence.Insert(start, view.Rect().AnchorTo(place, StepSeconds));
            sequence.Insert(start, view.Transform.ScaleTo(scale, StepSeconds));
            sequence.CallAt(start, () => SoundManager.PlaySoundIfExists("chainOfferStep"));
        }
        sequence.Insert(start + SecondsBetweenSteps, taken.Transform.ScaleTo(Places[^1].Scale, StepSeconds));
        sequence.On(this).OnComplete(() =>
        {
            _canInteract = true;
            ShowArrows();
        });
    }

    /// <summary>One after the other.</summary>
    private void HideArrows(Sequence sequence, float hideDelay)
    {
        for (var i = 0; i < Arrows.Count; i++)
            sequence.Insert(hideDelay + (i * SecondsBetweenSteps), Arrows[i].Transform.ScaleTo(0, StepSeconds).Eased(Ease.OutCubic));
    }

    private void ShowArrows()
    {
        foreach (var arrow in Arrows) arrow.Transform.ScaleTo(1, StepSeconds).Eased(Ease.OutCubic).On(arrow);
    }

    /// <summary>It can't be seen now, and shows there what comes next.</summary>
    private void MoveToEnd(ChainOfferStageView taken)
    {
        _stageQueue.RemoveAt(0);
        _stageQueue.Add(taken);
        _firstIndex++;
        Populate(taken, _stageQueue.Count - 1);
        Place(taken, _stageQueue.Count - 1);
        taken.Transform.LocalScale = Vector3.Zero;
        Primary.TransitionToPrimary();
        SoundManager.PlaySoundIfExists(MomentSounds.LockSound);
    }

    private void Populate(ChainOfferStageView view, int place)
    {
        var package = _chainOfferManager.GetPackageForIndex(_firstIndex + place);
        view.Object.SetActive(package != null);
        if (package != null)
            view.Init(place == 0 ? ChainOfferStageType.Primary : ChainOfferStageType.Secondary, package, ArrowContainer, _theme);
    }

    private void Place(ChainOfferStageView view, int place)
    {
        view.Rect().AnchoredPosition = Places[place].Place;
        view.Transform.LocalScale = new(Places[place].Scale);
    }

    private void PlayTextTween(ChainOfferStageView view)
    {
        if (LockedText.IsShowing) return;
        LockedTextTransform.AnchoredPosition = view.Rect().AnchoredPosition + new Vector2(0, 264);
        LockedTextTransform.LocalScale = new(1 / ArrowContainer.LocalScale.X); // readable also where the cards are drawn smaller
        LockedText.AnimateShow("gangway.locked");
    }
}
