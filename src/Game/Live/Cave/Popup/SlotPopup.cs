/*
 * Runs the window in which the player spends tokens on calls. A click, a long press or the space
 * key leads to TryCall, which has the slot manager pay and book the call; the routine Play then
 * shows the echoes, the reply and the rewards or cards, and calls again while autoplay is on.
 * _isRolling and _rollLock keep a second call from starting in between. OnClose settles whatever
 * was won but not yet shown.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Cave.Cards;
using BrindleCove.Game.Live.Cave.Tokens;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>
/// Where one calls into the cave. A tap calls once, a long press again and again. Each call is paid and booked before anything is heard;
/// the player can only leave when all of it has been shown.
/// </summary>
public sealed class SlotPopup : GamePopup<SlotPopupData>
{
    /// <summary>The song has a gift to show.</summary>
    public const string STAGE_COMPLETE_LOCK_HASH = "STAGE_COMPLETED";

    private const string WaitingMarket = "WaitingMarket";
    private const float SecondsAfterCall = 0.8f;
    private const float SecondsOfRewards = 3;
    private const float SecondsBeforeMarket = 0.5f;

    private const string CallSound = "slotSpin";
    private const string RewardSound = "slotReward";
    private const string GrandRewardSound = "slotGrandReward";

    /// <summary>Those that must not come late.</summary>
    private static readonly string[] Sounds = [CallSound, SlotRollController.EchoSound, RewardSound, GrandRewardSound];

    [Inject] private readonly ISlotManager _slotManager = null!;
    [Inject] private readonly SlotPopupSessionStateSaver _stateSaver = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;
    [Inject] private readonly Introductions _introductions = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly SlotSpendGainListener _tokens = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    /// <summary>
    /// Any lock in here keeps new calls back, but only the one for a completed stage also keeps the
    /// player from leaving.
    /// </summary>
    private readonly StringLockBin _rollLock = new();
    private Routine? _titleRoutine;

    /// <summary>What the call has brought whose echoes are still on their way.</summary>
    private IReadOnlyList<PromisedReward> _unheard = [];
    /// <summary>
    /// True from the start of a call until shortly after its rewards, and as long as cards are
    /// open.
    /// </summary>
    private bool _isRolling;
    private bool _autoPlayEnabled;
    /// <summary>
    /// Letting go after a long press also counts as a click, which would stop the autoplay that has
    /// just begun.
    /// </summary>
    private bool _ignoreNextClick;
    private bool _isMarketInQueue;

    // All of these are set by the template.
    public Label SlotAmount { get; set; } = null!;
    public LocalizedLabelUI SlotButtonText { get; set; } = null!;
    public VelButton SpinButton { get; set; } = null!;
    public VelButton MarketButton { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;
    public ButtonHoldHandler RollButtonHoldHandler { get; set; } = null!;
    public SlotProgressBar SlotProgressBar { get; set; } = null!;
    public SlotGrandRewardArea GrandReward { get; set; } = null!;
    public SlotRollController SlotRollController { get; set; } = null!;

    public SlotMultiplierController SlotMultiplierController { get; set; } = null!;
    public SlotRewardAreaController SlotRewardAreaController { get; set; } = null!;
    public SlotParticleController SlotParticleController { get; set; } = null!;

    /// <summary>A call is being answered, or something that it brought is being shown.</summary>
    public bool IsBusy => _isRolling || _rollLock.ContainsLockHash(STAGE_COMPLETE_LOCK_HASH);

    /// <summary>
    /// Each lock has to be removed with the same hash, or no call is possible any more.
    /// </summary>
    public void AddRollLock(string lockHash) => _rollLock.Add(lockHash);
    public void RemoveRollLock(string lockHash) => _rollLock.Remove(lockHash);

    public override void OnCrossPressed() => Leave();
    public override void OnOutsideClick() => Leave();

    /// <summary>While one call follows another, the first press only ends that.</summary>
    public override void OnEscapePressed()
    {
        if (_autoPlayEnabled) StopAutoPlay();
        else Leave();
    }

    public override void OnClose()
    {
        base.OnClose();
        foreach (var sound in Sounds) SoundManager.UnloadAudioClip(sound, nameof(SlotPopup));
        StopAutoPlay();
        SlotProgressBar.ShowOwedRewards();
        // Play empties the list once the echoes are through, so gifts are settled either here or
        // there, not twice.
        if (_unheard.Count > 0) _rewardSettler.Settle(_unheard); // somebody else has closed it in the middle of a call
        _stateSaver.SaveSlotPopupState(SlotRollController.GetCurrentStates());
    }

    protected override void OnStart()
    {
        // Without rewards there is nothing to call for: the window closes before anything else is
        // set up.
        if (_slotManager.GetRewardInfoPool() is not { Count: > 0 })
        {
            PopupManager.Hide(this);
            return;
        }

        _slotManager.ResetSpinAmount();
        var last = _stateSaver.GetSlotPopupState();
        SlotRollController.Init(last);
        // Echoes remembered from last time stay for a while before the title and the resting state
        // return; without them the cave rests at once.
        if (last is { Count: > 0 }) _titleRoutine = StartRoutine(ShowTitleLater());
        else SlotRollController.Rest();
        (SlotMultiplierController.Changed, SlotMultiplierController.Chosen) = (ShowLoudness, TellBreath);
        // Its callbacks must be set by now, because Init already reports a change, and that writes
        // the verb and the number of calls for the first time.
        SlotMultiplierController.Init(Data.RewardMultiplierCoefficient);
        SlotProgressBar.Init(CascadeFeatureConstants.CASCADE_SLOT_FEATURE);
        GrandReward.Init();
        GrandReward.GrandRewardButton.Clicked.Add(SlotProgressBar.MilestoneRewardsButton.OnSubmit);
        SlotRewardAreaController.ShowTitle();
        WireButtons();
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        // Cards still waiting from before come first; they hold _isRolling, so no call can start
        // meanwhile.
        if (!IsClosing && _slotManager.TakeWaitingHeist() is > 0 and var multiplier) StartRoutine(PlayWaitingCards(multiplier));
        foreach (var sound in Sounds) SoundManager.PreloadAudioClip(sound, nameof(SlotPopup));
    }

    protected override void OnUpdate()
    {
        // Goes through the button, so space follows the same path as a click.
        if (Input.KeyDown(Key.Space) && PopupManager.Hears(this)) SpinButton.OnSubmit();
    }

    protected override void OnLateUpdate()
    {
        // The finger that held may have left the button before it was lifted.
        if (_ignoreNextClick && !SpinButton.IsPressed) _ignoreNextClick = false;
    }

    private void WireButtons()
    {
        AcceptButton = SpinButton;
        SpinButton.Clicked.Add(OnCallButtonClick);
        RollButtonHoldHandler.SetCallback(OnCallButtonHold);
        MarketButton.Clicked.Add(OpenMarket);
        MarketButton.Object.SetActive(_gemOffers.AreOn);
        InfoButton.Clicked.Add(() =>
        {
            if (!PopupManager.IsOpen<SlotInfoPopup>()) PopupManager.Show<SlotInfoPopup>();
        });
    }

    /// <summary>
    /// Ends autoplay even when the window can't close yet, so the running call is the last one.
    /// </summary>
    private void Leave()
    {
        StopAutoPlay();
        if (!IsBusy) CloseIfOpen();
    }

    private void OnCallButtonClick()
    {
        if (_ignoreNextClick)
        {
            _ignoreNextClick = false; // it only ended the long press
            return;
        }

        // Read before StopAutoPlay clears it: a click during autoplay only ends it and doesn't
        // call.
        var wasPlaying = _autoPlayEnabled;
        StopAutoPlay();
        if (!wasPlaying) TryCall();
    }

    private void OnCallButtonHold()
    {
        // If the player can't pay, nothing is set, so letting go counts as a plain click and leads
        // to the market.
        if (_autoPlayEnabled || _isRolling || _rollLock.IsLocked() || !CanPay) return;
        (_autoPlayEnabled, _ignoreNextClick) = (true, true);
        ShowVerb();
        SpinButton.Face().Color = ButtonColor.Red;
        TryCall();
    }

    private bool CanPay => _slotManager.IsTokensAvailable(SlotMultiplierController.GetMultiplier());

    private void StopAutoPlay()
    {
        // May be called at any time; without autoplay it changes nothing.
        if (!_autoPlayEnabled) return;
        _autoPlayEnabled = false;
        ShowVerb();
        SpinButton.Face().Color = ButtonColor.Green;
    }

    private void ShowLoudness()
    {
        ShowVerb();
        // Whole calls only: 7 tokens at x3 are 2 calls. It is 0 when even the chosen multiplier
        // costs more than there is.
        var calls = _slotManager.GetTokens() / SlotMultiplierController.GetMultiplier();
        SlotAmount.Text = _localizationManager.GetLocalizedString(
            calls switch { 0 => "cave.breath.none", 1 => "cave.breath.one", _ => "cave.breath.some" },
            "count", calls.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Goes by the position in the list of multipliers, not by the multiplier itself.
    /// </summary>
    private void ShowVerb() => SlotButtonText.SetLocalizationTextKey(
        _autoPlayEnabled ? "slot.stop.button" : SlotMultiplierController.Loudness switch
        {
            0 => "slot.spin.button",
            1 => "cave.call.loudly",
            _ => "cave.call.loudest",
        });

    /// <summary>What a louder call takes and brings. During a call the cave has the word.</summary>
    private void TellBreath()
    {
        if (_isRolling) return;
        SlotRewardAreaController.Reply.Text = SlotMultiplierController.Loudness == 0 ? "" : _localizationManager.GetLocalizedString(
            "cave.loud", "count", SlotMultiplierController.GetMultiplier().ToString(CultureInfo.InvariantCulture));
    }

    private void TryCall()
    {
        // Each way to call ends here, so this check also covers clicks during a call and autoplay
        // after a lock.
        if (_isRolling || _rollLock.IsLocked() || IsClosing) return;
        if (!CanPay)
        {
            OpenMarket();
            return;
        }

        // Set before TryCall, so the bar is already held while the call is booked. Play lets go of
        // it, or the branch below if no call came about.
        SlotProgressBar.IsHeld = true; // until the echoes have told
        if (_slotManager.TryCall(SlotMultiplierController.GetMultiplier()) is { } call) StartRoutine(Play(call));
        else
        {
            SlotProgressBar.IsHeld = false;
            StopAutoPlay();
        }
    }

    private IEnumerator Play(SlotCall call)
    {
        (_isRolling, _unheard) = (true, call.Gifts);
        // The routine of the last call may still be waiting; it would put the title over this
        // reply and send the new echoes to rest.
        _titleRoutine?.Stop();
        SlotRewardAreaController.ShowTitle();
        SoundManager.PlaySoundIfExists(CallSound);
        yield return SlotRollController.RollForWinners(call);
        // Leaves _unheard filled, so that OnClose can settle it.
        if (IsClosing) yield break;
        // Emptied before the rewards are shown, because from here on ShowRewards takes care of the
        // gifts.
        _unheard = [];
        SlotProgressBar.IsHeld = false;
        SlotRewardAreaController.ShowReply(call);
        if (call.IsHeist) yield return PlayCards(call.Multiplier);
        else ShowRewards(call);

        yield return Wait.Seconds(SecondsAfterCall);
        // Must come before the TryCall below, which refuses while a call is running.
        _isRolling = false;
        _titleRoutine = StartRoutine(ShowTitleLater());
        // Autoplay ends when a lock is set, the tokens don't suffice or something lies over this
        // window.
        if (_rollLock.IsLocked() || !CanPay || PopupManager.Uppermost != this || PopupManager.IsCovered) StopAutoPlay();
        if (_autoPlayEnabled) TryCall();
    }

    private IEnumerator PlayCards(int multiplier)
    {
        _isRolling = true;
        // The loop below ends as soon as neither window is open. So one must be open when this
        // returns, and the second must open before the first is gone.
        _slotManager.StartHeist(multiplier);
        while (PopupManager.IsOpen<HeistPopup>() || PopupManager.IsOpen<HeistRewardPopup>()) yield return null;
        if (!IsClosing) _slotManager.EndHeist(); // else nobody has left them: they were torn away
    }

    private IEnumerator PlayWaitingCards(int multiplier)
    {
        yield return PlayCards(multiplier);
        // PlayCards leaves the flag set, because within a call Play clears it later, after its
        // pause.
        _isRolling = false;
    }

    private void ShowRewards(SlotCall call)
    {
        SlotRewardAreaController.ShowRewards(call.Rewards);
        // A call may bring nothing; the area above is still told, but there is no sound and
        // nothing to settle.
        if (call.Rewards.Count == 0) return;
        SoundManager.PlaySoundIfExists(call.IsTriple ? GrandRewardSound : RewardSound);
        if (!call.IsTriple)
        {
            _rewardSettler.Settle(call.Gifts); // nothing flies for so little
            return;
        }

        // One by one, so that each gift flies from the echo that shows it.
        foreach (var gift in call.Gifts) _slotManager.CreateRewardTweens([gift], SlotRollController.FindPlace(gift.ExchangeData));
        SlotParticleController.PlayShowerFX(call.Rewards[0]);
    }

    private IEnumerator ShowTitleLater()
    {
        // Long enough to read the reply; the next call stops this routine through _titleRoutine.
        yield return Wait.Seconds(SecondsOfRewards);
        SlotRewardAreaController.ShowTitle();
        TellBreath();
        SlotRollController.Rest();
    }

    private void OpenMarket() => OpenMarket(comesByItself: false);

    private void OpenMarket(bool comesByItself)
    {
        StopAutoPlay();
        // Without gem offers there is no market, only a hint that tells when tokens come back.
        if (!_gemOffers.AreOn) _tooltip.AnimateShow("cave.more.hint", _tokens.EnergyInText);
        else if (!_isMarketInQueue && !IsClosing && !PopupManager.IsOpen<SlotShopPopup>())
        {
            PopupManager.Show(new PopupData(nameof(SlotShopPopup)) { ComesByItself = comesByItself });
            // Marks the market as introduced, so that it won't open by itself later.
            _introductions.End(nameof(SlotShopPopup));
        }
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal is not { Type: ExchangeType.Score, SubType: ScoreType.SlotToken }) return;
        // Opens by itself only at exactly 0 tokens, if the market hasn't been introduced and isn't
        // about to open already.
        if (signal.Current == 0 && !_isMarketInQueue && !_introductions.IsOver(nameof(SlotShopPopup))) StartRoutine(OpenMarketWhenQuiet());
    }

    /// <summary>
    /// The last token is spent: when all is quiet, the cave tells where there are more. Once is enough.
    /// </summary>
    private IEnumerator OpenMarketWhenQuiet()
    {
        // Also keeps OpenMarket from showing the window while this routine waits.
        _isMarketInQueue = true;
        // The token is spent inside TryCall, before Play has set _isRolling. Without this frame
        // the loop would take the cave for quiet.
        yield return null;
        while (_isRolling || _rollLock.IsLocked() || PopupManager.CurrentPopup != this) yield return null;
        StopAutoPlay();
        // No call may begin in the short pause before the market appears.
        _rollLock.Add(WaitingMarket);
        yield return Wait.RealSeconds(SecondsBeforeMarket);
        _rollLock.Remove(WaitingMarket);
        // Must be cleared before OpenMarket, which would otherwise refuse.
        _isMarketInQueue = false;
        // Tokens may have come in while it waited; then there is no need for the market.
        if (IsClosing || _slotManager.GetTokens() > 0) yield break;
        OpenMarket(comesByItself: true);
        _introductions.End(nameof(SlotShopPopup)); // also if it was only a word
    }
}

/// <param name="mapItem">The cave on the map; none when a button of the screen opens it.</param>
/// <param name="rewardMultiplierCoefficient">For the makers: everything costs and brings so many times as much.</param>
public sealed class SlotPopupData(MapItem? mapItem, int rewardMultiplierCoefficient = 1) : PopupData(nameof(SlotPopup))
{
    public MapItem? MapItem => mapItem;
    public int RewardMultiplierCoefficient => rewardMultiplierCoefficient;
}
