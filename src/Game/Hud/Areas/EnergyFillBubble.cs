/*
 * Sells missing energy for gems in a bubble at the energy counter. TryActivate takes what the
 * chosen thing costs and, where energy falls short, lets ShowLater wait before the bubble opens.
 * Refresh then works out amount and price, and does so again whenever the inventory changes.
 * Purchase asks for the gems and Buy books both sides and sends the energy flying. Both the wait
 * and the open bubble end in Deactivate, which also gives the counter its clock back.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Content.RemoteValues;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>Offers the energy that is missing for what the player has chosen, right below its counter.</summary>
public sealed class EnergyFillBubble : Component
{
    private const string LOCK_HASH = "ENERGY_REFILL";
    private const string REFILL_TRANSLATION_KEY = "energy.fillbubble.refill.title";
    private const string OVERFILL_TRANSLATION_KEY = "energy.fillbubble.overfill.title";
    private const string WAIT_THRESHOLD_CONF_KEY = "Energy.Fill.WaitThreshold";
    private const string GEM_PER_ENERGY_CONF_KEY = "Energy.Fill.GemPerEnergy";
    private const string ENERGY_FILL_REMOTE_CONFIG_KEY = "energy_fill_offer_enabled";
    /// <summary>
    /// One reason for both bookings and the log entry.
    /// </summary>
    private const int Reason = LogConstants.ENERGY_PURCHASE_REFILL;

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IRemoteConfigWrapper _remoteConfig = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly FleetingThings _fleetingThings = null!;

    private readonly StringLockBin _lockBin = new();
    private Routine? _activateRoutine;
    /// <summary>
    /// Null until it is first asked for; the answer then holds as long as this component lives.
    /// </summary>
    private bool? _isRemoteEnabled;
    /// <summary>
    /// Set when the button begins to ask, and cleared only when the bubble is next shown.
    /// </summary>
    private bool _isAsking;
    private int _energyRequired;
    /// <summary>
    /// Worked out by the last Refresh, together with the price on the button, so the two belong
    /// together.
    /// </summary>
    private int _energyReward;

    public EnergyArea EnergyArea { get; set; } = null!; // all are set by the scene
    public RectTransform Content { get; set; } = null!;
    public GemButton PurchaseButton { get; set; } = null!;
    public Label RefillTitle { get; set; } = null!;
    public Label RefillAmount { get; set; } = null!;
    public RectTransform EnergyIconRoot { get; set; } = null!;

    /// <summary>
    /// False, too, while a parent is inactive.
    /// </summary>
    public bool IsActive => Content.Object.ActiveInHierarchy;

    /// <param name="energyRequirement">Of what the player has just chosen.</param>
    public void TryActivate(int energyRequirement)
    {
        _isRemoteEnabled ??= _remoteConfig.GetBool(ENERGY_FILL_REMOTE_CONFIG_KEY, false);
        if (_isRemoteEnabled == false || !_gemOffers.AreOn) return;
        _energyRequired = energyRequirement;
        // For a cost of 20, a player with 20 closes it; one with 12 has an open bubble rewritten
        // at once, and a closed one starts its wait.
        if (Energy >= energyRequirement) Deactivate();
        else if (IsActive) Refresh();
        else if (!_lockBin.IsLocked())
        {
            // Nothing is open here, so this only stops an earlier wait: the last choice counts,
            // and two waits never run side by side.
            Deactivate();
            _activateRoutine = StartRoutine(ShowLater());
        }
    }

    public void Deactivate()
    {
        StopWaiting();
        if (!IsActive) return;
        Content.Object.SetActive(false);
        // Only after the bubble is inactive, for the counter shows its clock only when IsActive is
        // false.
        EnergyArea.RefreshView();
    }

    protected override void OnStart()
    {
        Listen<ScreenInteractionSignal>(OnScreenTouched);
        // Only the wait ends here; a bubble that is already open stays.
        Listen<BasicMapItemUnfocusedSignal>(StopWaiting);
        Listen<ExpeditionChangeStartedSignal>(Deactivate);
        Listen<InventoryUpdatedSignal>(() =>
        {
            if (IsActive) Refresh();
        });
    }

    private int Energy => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Energy);

    private void StopWaiting()
    {
        _activateRoutine?.Stop();
        _activateRoutine = null;
    }

    private IEnumerator ShowLater()
    {
        yield return Wait.Seconds(_configurationManager.GetFloatConfiguration(WAIT_THRESHOLD_CONF_KEY, 1.35f));
        // No longer waiting: if this were kept, a Deactivate from Refresh below would stop the
        // routine that is just running.
        _activateRoutine = null;
        // Energy may have grown back during the wait.
        if (Energy >= _energyRequired) yield break;
        Content.Object.SetActive(true);
        _fleetingThings.Add(Content.Object, Deactivate);
        // Opening doesn't refresh the counter, so its clock is put away by hand.
        EnergyArea.TimeArea.SetActive(false);
        PurchaseButton.Init(0, () => _isAsking = true, Purchase, Deactivate, GemSpendReasonType.BuyEnergy);
        _isAsking = false;
        Refresh();
    }

    /// <summary>Up to the maximum; where that isn't enough, exactly what is missing.</summary>
    private void Refresh()
    {
        // Past this check the reward is at least 1, for both the cost and a maximum that covers it
        // lie above the energy.
        if (Energy >= _energyRequired)
        {
            Deactivate();
            return;
        }

        var capacity = _inventoryManager.GetValue(ExchangeType.Score, ScoreType.MaxEnergy);
        var isOverfill = capacity < _energyRequired;
        // With 12 of 50, a cost of 20 offers 38, up to the maximum; a cost of 60 offers 48, which
        // ends above it.
        _energyReward = (isOverfill ? _energyRequired : capacity) - Energy;
        RefillTitle.Text = _localizationManager.GetLocalizedString(isOverfill ? OVERFILL_TRANSLATION_KEY : REFILL_TRANSLATION_KEY);
        RefillAmount.Text = "+" + _energyReward.ToString(CultureInfo.InvariantCulture);
        PurchaseButton.Goods = [new(ExchangeType.Score, ScoreType.Energy, _energyReward)];
        // Rounded up, so a broken price never favours the player: at 0.15 each, 38 energy come to
        // 5.7 and cost 6 gems.
        PurchaseButton.Refresh(
            (int)MathF.Ceiling(_configurationManager.GetFloatConfiguration(GEM_PER_ENERGY_CONF_KEY, 0.15f) * _energyReward));
    }

    /// <summary>The price is what the button showed.</summary>
    private void Purchase()
    {
        // Without an answer from the purse nothing is booked, but the bubble closes all the same.
        if (_gemPurse.Ask(PurchaseButton.Price, BankPopupShowSource.EnergyHud) is { } gems)
            Buy(gems, new(ExchangeType.Score, ScoreType.Energy, _energyReward));
        Deactivate();
    }

    private void Buy(ExchangeData gems, ExchangeData energy)
    {
        // Gems go first: if they can't be booked, no energy is given.
        if (!_exchangeManagerWrapper.ProcessAtomic(gems, Reason)) return;
        LogManager.LogAction(Reason);
        var promise = _exchangeManagerWrapper.Commit(energy, Reason);
        // Locked before the flight begins, since its end unlocks. Until then TryActivate opens no
        // new bubble for energy that is still on its way.
        _lockBin.Add(LOCK_HASH);
        _tweenManager.CreateRewardTweenToTarget<UIRewardTween>(EnergyIconRoot.Position, new RewardTweenData(energy), () =>
        {
            promise.Keep();
            _lockBin.Remove(LOCK_HASH);
        });
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(PurchaseButton.Transform.Position, new(gems));
    }

    /// <summary>While the player is asked whether they mean it, they touch that question.</summary>
    private void OnScreenTouched(ScreenInteractionSignal signal)
    {
        // A touch on no UI at all gives null, which isn't true either, and so closes it, too.
        if (IsActive && !_isAsking && EventSystem.TopUiAt(signal.TouchedPos)?.Transform.IsWithin(Transform) != true) Deactivate();
    }
}
