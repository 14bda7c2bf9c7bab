/*
 * Runs the window of one encounter, from the first look to the claimed rewards. Spend pays for a
 * turn, and BeginTurn applies its outcome to the model before the wheel has shown it; ShowOutcome
 * and ShowHealth then only present what is already settled. A potion takes the same way without
 * payment or wheel. When the goal is reached, Rejoice leads after a pause to ShowRewards, and
 * Claim closes the window. Two fields tie this together: isPopupQuitable holds back closing and
 * new turns while one is running, and _owed holds what OnClose must still settle if the window
 * goes early.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>
/// Where an encounter is played: each turn costs something, and the player chooses what to give. Everybody likes something best, and lets
/// it show; whoever has found it out sees it from then on.
/// </summary>
public sealed class EncounterPopup : GamePopup<EncounterPopupData>
{
    /// <summary>
    /// The one name under which this window takes its locks and sounds and gives them back. The two
    /// sides must use the same one.
    /// </summary>
    private const string LockName = nameof(EncounterPopup);
    private const string SeenKey = "IsEncounterEverPlayed";
    private const float CameraSeconds = 0.5f;
    private const float InfoSeconds = 0.25f;
    private const float JoySeconds = 2;

    [Inject] private readonly IEncounterManager _encounterManager = null!;
    [Inject] private readonly TurnPayment _payment = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly RewardSettler _rewardSettler = null!;
    [Inject] private readonly Likings _likings = null!;

    /// <summary>
    /// Made by ShowRewards and sent on their way by Claim.
    /// </summary>
    private readonly List<RewardUIElement> _rewards = [];
    private readonly SecondClick _secondClick = new(); // the button that ends this takes the place of the one that helped
    /// <summary>
    /// True once OnStart has passed its guards. Before that no view was noted and no lock taken, so
    /// OnClose and OnSizeChanged have nothing to work with.
    /// </summary>
    private bool _hasBegun;
    private (Vector3 Place, float Zoom) _previousView;
    /// <summary>
    /// BeginTurn makes it false, and ShowHealth makes it true again unless the encounter is over.
    /// After the last turn it stays false, and the way out is through the rewards.
    /// </summary>
    private bool isPopupQuitable = true;
    private EncounterGains _gains = EncounterGains.None;
    /// <summary>
    /// With a bonus b and rewards r1 and r2 it holds b, r1, r2 after BeginTurn, r1, r2 once the
    /// bonus flies, and nothing after Claim.
    /// </summary>
    private IReadOnlyList<PromisedReward> _owed = []; // has yet to set out for its counter
    private bool _isRewardState;
    private Tweener? _infoLeaves;
    /// <summary>
    /// The pause between the last turn and the rewards. While it plays, escape and the spend button
    /// cut it short.
    /// </summary>
    private Tweener? _joy;

    /// <summary>How they liked the last gift, in words; none: there was none.</summary>
    private string? _answer;
    /// <summary>
    /// Speaks of the last gift only, and a potion clears it.
    /// </summary>
    private bool _isDelighted;
    /// <summary>
    /// Speaks of all gifts since the window opened: once true, it stays so.
    /// </summary>
    private bool _hasDelighted;

    /// <summary>They had something else in mind all the time, and are polite about it.</summary>
    private bool IsPolite => _answer != null && !_hasDelighted;

    public override float BlockerTransparency => 0;
    public override bool CanFreezeCamera => false;
    public override bool HidesCounters => true;
    public override bool PlayOpenCloseSound => false;

    public Spotlight CircleFadeImage { get; set; } = null!; // this and the following: set by the template
    public VelButton CloseButton { get; set; } = null!;
    public Label NameText { get; set; } = null!;
    public RectTransform PlayStateRoot { get; set; } = null!;
    public RectTransform EnergyPlace { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;
    public VelButton EnergySpendButton { get; set; } = null!;
    public EncounterPotions Potions { get; set; } = null!;
    public RectTransform EncounterPaneOnPlayState { get; set; } = null!;
    public SpinWheel SpinWheel { get; set; } = null!;
    public EncounterHealthBar HealthBar { get; set; } = null!;

    /// <summary>By this the player can guess what they like. Later it tells how they liked what they got.</summary>
    public Label Thanks { get; set; } = null!;
    public RectTransform InfoViewRoot { get; set; } = null!;
    public Label InfoTitle { get; set; } = null!;

    /// <summary>Of the two things that the player can give, the greater one last.</summary>
    public IReadOnlyList<Image> InfoPictures { get; set; } = null!;
    public VelButton InfoOkButton { get; set; } = null!;
    public RectTransform RewardStateRoot { get; set; } = null!;
    public Label RewardStateText { get; set; } = null!;
    public Label LastAnswer { get; set; } = null!;
    public RectTransform RewardsAreaRectTransform { get; set; } = null!;
    public VelButton ClaimButton { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;

    public override void OnOutsideClick() => OnEscapePressed();

    public override void OnEscapePressed()
    {
        // The order matters: the info view lies over the play view and goes first, and the reward
        // state must be asked before isPopupQuitable, which is false by then. In the middle of a
        // spin none of these holds, and the press does nothing.
        if (InfoViewRoot.Object.ActiveSelf) CloseInfo();
        else if (_joy is { IsPlaying: true }) _joy.Complete(); // whoever can't wait needn't
        else if (_isRewardState) Claim();
        else if (isPopupQuitable) CloseIfOpen();
    }

    /// <summary>A journey closes it whatever it shows.</summary>
    public override void OnClose()
    {
        base.OnClose();
        if (!_hasBegun) return; // it has taken nothing that it could give back
        // Reached when the window closes before the bonus or the rewards have set out. Claim has
        // emptied the list already.
        if (_owed.Count > 0) _rewardSettler.Settle(_owed);
        // When everything is being destroyed, the counters, the camera and the sounds are left as
        // they are.
        if (!IsDestroying)
        {
            _hudController.ResetHudAreasParent(HudAreaType.Energy);
            // Also covers a window closed with the info view open, whose lock would otherwise
            // stay, and the lock that ShowRewards takes.
            _hudController.RemoveHideLock(LockName, HudAreaType.Energy);
            _cameraController.ReturnTo(_previousView, staysThere: true);
            foreach (var sound in EncounterViewConstants.All) SoundManager.UnloadAudioClip(sound, LockName);
        }

        // Stands outside the block above, so that a completed encounter is finalized on
        // destruction too. IsDestroying is handed on, and the farewell is then left out.
        if (_encounterManager.IsEncounterCompleted(Model, Info) && Data.MapItem.IsValidObj())
            _encounterManager.FinalizeEncounterCompletion(Data.MapItem, Info.RemoveAfterCompletion, IsDestroying);
        _cameraController.UnlockMove(LockName);
    }

    protected override void OnStart()
    {
        if (IsClosing) return; // or the counter would go with it
        if (!Data.MapItem.IsThere) // the player has left the island before it was this window's turn
        {
            PopupManager.Hide(this);
            return;
        }

        _hasBegun = true;
        // Must come before AimCamera moves the view, or there would be no earlier one to return
        // to.
        _previousView = _cameraController.NoteView(staysThere: true);
        // Unloaded in OnClose under the same name.
        foreach (var sound in EncounterViewConstants.All) SoundManager.PreloadAudioClip(sound, LockName);
        _hudController.SetHudAreasParent(EnergyPlace, HudAreaType.Energy);
        ShowEncounter();
        WireButtons();
        Listen<InventoryUpdatedSignal>(Potions.Show);
        // The plain thing is first and the greater one second. The wheel is told at once whether
        // the liking is known.
        SpinWheel.Init([ThingOf(isGreater: false), ThingOf(isGreater: true)], _likings.Knows(Info));
        _cameraController.LockMove(LockName);
        EncounterPopupTemplates.PlaceName(this);
        AimCamera();
        // Asks the wheel which thing is chosen, so it must follow SpinWheel.Init.
        ShowDeed();
        if (Info.TakesOneTurn || _playerPreferences.Has(SeenKey)) return; // one turn explains itself
        // An encounter of one turn doesn't get this far and leaves the key unset, so the first
        // longer one still brings the explanation.
        _playerPreferences.Set(SeenKey, 1);
        OpenInfo();
    }

    protected override void OnSizeChanged()
    {
        // A window that never began has noted no view to return to, and must not move the camera.
        if (!_hasBegun || IsClosing) return;
        EncounterPopupTemplates.PlaceName(this);
        AimCamera();
    }

    private EncounterInfo Info => Data.EncounterInfo;
    private EncounterModel Model => Data.EncounterModel;
    private ExchangeData Cost => Info.EnergyBasedPlayerActionPool.Requirement;
    private EncounterFXDirector? Effects => Data.MapItem.GetMapItemBehaviour<EncounterFXDirector>();

    private void AimCamera() =>
        _cameraController.MoveAndZoomIntoMapItemShownInPane(Data.MapItem, EncounterPaneOnPlayState, CameraSeconds, null, 1);

    private void ShowEncounter()
    {
        var name = _localizationManager.GetLocalizedString(Info.NameTranslationKey);
        NameText.Text = name;
        InfoTitle.Text = _localizationManager.GetLocalizedString(Info.TaskTranslationKey);
        RewardStateText.Text = _localizationManager.GetLocalizedString(Info.RewardHeaderTranslationKey, "encounterName", name);
        EnergySpendButton.Face().Label.Text = Cost.Value.ToString(CultureInfo.InvariantCulture);
        _inventoryInfoProvider.SetIcon(EnergySpendButton.Face().Icon, Cost);
        HealthBar.Init(Model.CurrentHP, Info);
        // The hint, the known liking or the reunion text; ShowLiking later writes the answer over
        // it.
        Thanks.Text = _localizationManager.GetLocalizedString(_likings.FindHintKey(Info));
        Potions.Init(Info);
        (InfoPictures[0].Sprite, InfoPictures[1].Sprite) = (PictureOf(isGreater: false), PictureOf(isGreater: true));
        InfoViewRoot.Object.SetActive(false);
        RewardStateRoot.Object.SetActive(false);
    }

    /// <summary>The button says what is done with the thing that is chosen.</summary>
    private void ShowDeed()
    {
        var isGreater = SpinWheel.GetEarnedPrizeItem().Data.IsGreater;
        EnergySpendButton.Face().Verb!.Text =
            _localizationManager.GetLocalizedString(isGreater ? Info.GreaterDeedTranslationKey : Info.DeedTranslationKey);
    }

    private void WireButtons()
    {
        // Assigned, not added: the wheel has this one handler, which keeps the button's words in
        // step with the choice.
        SpinWheel.Changed = ShowDeed;
        CloseButton.Clicked.Add(OnEscapePressed);
        InfoButton.Clicked.Add(OpenInfo);
        InfoOkButton.Clicked.Add(CloseInfo);
        EnergySpendButton.Clicked.Add(Spend);
        Potions.Button.Clicked.Add(new SecondClick().LeftOutOf(UsePotion));
        ClaimButton.Clicked.Add(Claim);
        // Follows the view from here on: ShowPlay and ShowRewards set it to the button that fits.
        AcceptButton = EnergySpendButton;
    }

    /// <summary>Of what comes. Who is attacked here is only hungry.</summary>
    private Sprite PictureOf(bool isGreater) => Pictures.Icon((Info.PlayerActionType, isGreater) switch
    {
        _ when (isGreater ? Info.GreaterPicture : Info.Picture) is { Length: > 0 } own => own,
        (PlayerActionType.SaveAnimals, false) => "cookie",
        (PlayerActionType.SaveAnimals, true) => "cookie-big",
        (PlayerActionType.Attack, false) => "corn-soup",
        (PlayerActionType.Attack, true) => "pumpkin-pie",
        (_, false) => "heart",
        (_, true) => "heart-big",
    });

    /// <summary>
    /// Exactly one of the two is the favourite. If plain things are liked, the plain one gives
    /// false != true, which is true, and the greater one true != true, which is false; otherwise it
    /// is the other way round.
    /// </summary>
    private PrizeItemData ThingOf(bool isGreater) => new(PictureOf(isGreater), isGreater, isGreater != Info.LikesPlainThings);

    /// <summary>
    /// No bonus, no picture. Any bonus that isn't coins is shown as experience.
    /// </summary>
    private static Sprite? PictureOf(PromisedReward? bonus) =>
        bonus == null ? null : Pictures.Icon(bonus.ExchangeData.SubType == ScoreType.Coin ? "coin" : "experience");

    /// <summary>Both are welcome, and do as much good. But only one makes them glad.</summary>
    private void ShowLiking(bool isFavourite)
    {
        (_answer, _isDelighted) = (_localizationManager.GetLocalizedString(Info.FindAnswerKey(isFavourite)), isFavourite);
        Thanks.Text = _answer;
        Thanks.Transform.Punch(new(0.06f, 0.06f, 0), 0.3f, 3);
        // Collects over the turns: a plain gift after a favourite one doesn't take the delight
        // back, and so IsPolite stays false.
        _hasDelighted |= isFavourite;
        if (!isFavourite) return;
        Confetti.Play();
        // Kept in the player's preferences, so the next window for this type opens with the liking
        // known.
        _likings.Remember(Info);
        SpinWheel.ShowLiking();
    }

    /// <summary>
    /// One button with three meanings. During a spin or the pause of joy a press only hurries
    /// things on, and it takes a further press to pay for a turn.
    /// </summary>
    private void Spend()
    {
        if (SpinWheel.IsSpinning) SpinWheel.Finish(); // whoever can't wait needn't
        else if (_joy is { IsPlaying: true }) _joy.Complete();
        else if (isPopupQuitable) TakeTurn();
    }

    private void TakeTurn()
    {
        // If the payment fails nothing has been picked or applied, and the window stays ready.
        if (!_payment.TryPay(Info, Data.MapItem.Definition.ItemType, EnergySpendButton.Transform.Position)) return;
        var detail = _encounterManager.RandomlyPickEnergyBasedPlayerActionDetail(Info);
        // Must come before the bonus is read, since it is this call that fills _gains.
        BeginTurn(detail);
        var bonus = _gains.Bonus;
        SpinWheel.Spin(PictureOf(bonus), () => ShowOutcome(detail, bonus));
    }

    /// <summary>From here on the outcome stands, whatever becomes of the window.</summary>
    private void BeginTurn(EnergyBasedPlayerActionDetail detail)
    {
        SetInteractable(false);
        // Changes and saves the model right away, so closing during the spin can't undo the turn.
        _gains = _encounterManager.ApplyPlayerAction(detail, Model, Info, Data.MapItem);
        // Replaces the old list without loss: a turn can begin only when the one before has been
        // shown and has not ended the encounter, which leaves nothing owed.
        _owed = _gains.Bonus is { } bonus ? [bonus, .. _gains.Rewards] : _gains.Rewards;
    }

    private void ShowOutcome(EnergyBasedPlayerActionDetail detail, PromisedReward? bonus)
    {
        if (IsClosing) return; // it has paid what it owed
        if (bonus != null)
        {
            _tweenManager.CreateRewardTweenToTarget<SpinWheelBonusRewardTween>(
                SpinWheel.GetEarnedPrizeItem().GetBonusPrizeRecTransform().Position, new RewardTweenData(bonus.ExchangeData), bonus.Keep);
            // The bonus is on its way and keeps itself on arrival. Left in the list, it would be
            // settled again by OnClose.
            _owed = _gains.Rewards;
        }

        if (Info.PlayerActionType == PlayerActionType.Attack) Effects?.PlaySpinDamageFX();
        else Effects?.PlaySpinHealFX();
        ShowLiking(SpinWheel.GetEarnedPrizeItem().Data.IsFavourite);
        ShowHealth(detail.ActionAmount);
    }

    /// <summary>The next turn needn't wait for the bar.</summary>
    private void ShowHealth(int change)
    {
        var isOver = _encounterManager.IsEncounterCompleted(Model, Info);
        // After the last turn the buttons stay off, so nobody can leave or take a potion between
        // the goal and the rewards.
        if (!isOver) SetInteractable(true);
        if (!Info.TakesOneTurn) HealthBar.ShowHPChangeText(change);
        // The bar calls back after 0.4 + 0.35 = 0.75 seconds. If the encounter isn't over, the
        // callback does nothing.
        HealthBar.SetHPWithAnimation(Model.CurrentHP, () =>
        {
            if (isOver && !IsClosing) Rejoice();
        });
    }

    /// <summary>Whoever was helped has a moment with it, and the player with the last answer, before anybody counts rewards.</summary>
    private void Rejoice()
    {
        // Joy is left out only if gifts were given and none was the favourite. With potions alone
        // there was no answer, so IsPolite is false and the joy is shown.
        if (!IsPolite) Effects?.PlayJoyFX(JoySeconds);
        _joy = Tween.Delay(JoySeconds, ShowRewards).On(this);
    }

    private void UsePotion()
    {
        // The quitable check stands first, so that no potion is used up while a turn is running.
        if (!isPopupQuitable || !Potions.TryTake()) return;
        var amount = Potions.ActionAmount;
        // The detail sets only an amount. From there on a potion counts like a turn, and may end
        // the encounter.
        BeginTurn(new() { ActionAmount = amount });
        _isDelighted = false; // that was about an earlier gift
        if (Info.PlayerActionType == PlayerActionType.Attack) Effects?.PlayPotionDamageFX();
        else Effects?.PlayPotionHealFX();
        ShowHealth(amount);
    }

    private void ShowRewards()
    {
        if (IsClosing) return;
        _isRewardState = true;
        // Claim does nothing while this is due, so a hasty click meant for the spend button
        // doesn't claim unseen rewards.
        _secondClick.Await();
        // Complete had set this state without notifying; now that the rewards are shown, the map
        // item may show it.
        _encounterManager.NotifyEncounterVisualState(Data.MapItem.Definition, EncounterVisualStateConstants.COMPLETED);
        _hudController.AddHideLock(LockName, HudAreaType.Energy);
        PlayStateRoot.Object.SetActive(false);
        CloseButton.Object.SetActive(false);
        RewardStateRoot.Object.SetActive(true);
        RewardStateRoot.LocalScale = new(0.7f);
        RewardStateRoot.ScaleTo(1, InfoSeconds).Eased(Ease.OutBack);
        // Without an answer only potions were given, and a general text takes its place.
        LastAnswer.Text = _answer ?? _localizationManager.GetLocalizedString("encounter.gift");
        // Rains if the last step was a potion, or a plain gift after an earlier favourite. Polite
        // thanks get none.
        if (!_isDelighted && !IsPolite) Confetti.Play(); // for what they love it rains already
        if (IsPolite) RewardStateText.Text = _localizationManager.GetLocalizedString("encounter.thanks.polite");
        // Only the final rewards are listed here, as a bonus has flown off in ShowOutcome.
        foreach (var reward in _gains.Rewards)
        {
            var element = RewardTemplates.Element.Create(RewardsAreaRectTransform);
            element.Init(reward);
            _rewards.Add(element);
        }

        AcceptButton = ClaimButton;
    }

    private void Claim()
    {
        if (IsClosing || _secondClick.IsDue) return;
        foreach (var element in _rewards) element.CreateRewardTween();
        // The elements now carry the rewards. The list must be empty before the window hides, or
        // OnClose would settle them a second time.
        _owed = [];
        PopupManager.Hide(this);
    }

    private void OpenInfo()
    {
        _hudController.AddHideLock(LockName, HudAreaType.Energy);
        InfoViewRoot.Object.SetActive(true);
        InfoViewRoot.LocalScale = Vector3.Zero;
        InfoViewRoot.ScaleTo(1, InfoSeconds).Eased(Ease.OutBack);
        // Hides the play view and gives the accept key to the OK button.
        ShowPlay(false);
    }

    private void CloseInfo()
    {
        if (_infoLeaves is { IsPlaying: true }) return; // a second one would end later, and close what was opened since
        // The view stays active while it shrinks, and so escape keeps coming here for that quarter
        // of a second and is turned away above.
        _infoLeaves = InfoViewRoot.ScaleTo(0, InfoSeconds).Eased(Ease.InBack).OnComplete(() =>
        {
            InfoViewRoot.Object.SetActive(false);
            _hudController.RemoveHideLock(LockName, HudAreaType.Energy);
            ShowPlay(true);
        });
    }

    /// <summary>
    /// Views and accept button change together, so that the key never presses a button that is
    /// hidden.
    /// </summary>
    private void ShowPlay(bool isShown)
    {
        PlayStateRoot.Object.SetActive(isShown);
        CloseButton.Object.SetActive(isShown);
        AcceptButton = isShown ? EnergySpendButton : InfoOkButton;
    }

    private void SetInteractable(bool on)
    {
        // The spend button isn't in the list below: it must take presses during a turn to finish
        // the spin or the joy. Spend itself checks this flag before a new turn.
        isPopupQuitable = on;
        foreach (var button in (Button[])[InfoButton, Potions.Button, CloseButton]) button.Interactable = on;
    }
}
