/*
 * Shows the player that the opening of one island has completed another, hands over the gifts of
 * the completed one, and offers the ways on. OnStart looks up both islands, then Show picks texts,
 * pictures and buttons from two facts: whether the opened island is playable and whether the ship
 * meets its needs. ShowGifts takes the promised rewards out of IslandRewards, so from then on this
 * popup holds them. OnClose pays them out, and _isLeaving decides whether they travel as cargo or
 * are given on the spot.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <param name="mapIndex">The island that has opened.</param>
public sealed class ExpeditionCompletedPopupData(string mapIndex) : PopupData(nameof(ExpeditionCompletedPopup))
{
    public string MapIndex => mapIndex;
}

/// <summary>An island is complete and gives its thanks: sail on, stay, or mend the ship first.</summary>
public sealed class ExpeditionCompletedPopup : GamePopup<ExpeditionCompletedPopupData>
{
    /// <summary>
    /// Show puts an infix between this prefix and "info" or "reminder", so a ship that isn't ready
    /// reads "ui.popup.expeditioncomplete.sailupgrade.reminder".
    /// </summary>
    private const string Texts = "ui.popup.expeditioncomplete.";

    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IslandRewards _rewards = null!;
    [Inject] private readonly ChestsOnBoard _cargo = null!;
    [Inject] private readonly Departure _departure = null!;

    private MapInfo _activatedMapInfo = null!; // both are set by OnStart
    private MapInfo _completedMapInfo = null!;
    private readonly List<RewardUIElement> _gifts = [];
    /// <summary>
    /// Kept beside _gifts because the cargo takes the promises themselves, while a player who stays
    /// gets them through the elements on screen.
    /// </summary>
    private IReadOnlyList<PromisedReward> _promises = [];
    /// <summary>
    /// Set by Leave alone, so Stay, Okay and a click outside all count as staying when OnClose
    /// reads it.
    /// </summary>
    private bool _isLeaving;

    public CrossingParts Crossing { get; set; } = null!; // this and the following: set by the template
    public Label ExpeditionInfoText { get; set; } = null!;
    public Label ExpeditionReminderText { get; set; } = null!;

    /// <summary>What the island gives, and a word about it.</summary>
    public SceneObject Thanks { get; set; } = null!;
    public RectTransform GiftRow { get; set; } = null!;
    public VelButton StayButton { get; set; } = null!;
    public VelButton LeaveButton { get; set; } = null!;
    public VelButton OkayButton { get; set; } = null!;
    public ParticleEmitter Confetti { get; set; } = null!;

    public override bool ComesByItself => true;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    /// <summary>Whoever stays gets the gifts here, not on the next island.</summary>
    public override void OnClose()
    {
        base.OnClose();
        if (_isLeaving) _cargo.Bring(_promises);
        else _gifts.ForEach(gift => gift.CreateRewardTween());
    }

    protected override void OnStart()
    {
        // FindCompleted gives null for the first island after home and for maps that are no
        // expedition. The popup then closes before it takes the promises, so they stay in
        // IslandRewards and OnClose has no gifts to pay.
        if (_mapInfoManager.GetMapInfo(Data.MapIndex) is not { } opened || _rewards.FindCompleted(Data.MapIndex) is not { } completed)
        {
            PopupManager.Hide(this);
            return;
        }

        (_activatedMapInfo, _completedMapInfo) = (opened, completed);
        StayButton.Clicked.Add(OnOutsideClick);
        LeaveButton.Clicked.Add(Leave);
        OkayButton.Clicked.Add(OnOkay);
        Show(IsShipReady);
        ShowGifts();
        Confetti.Play();
    }

    /// <summary>
    /// Reads _activatedMapInfo, so it may only be asked once OnStart has set that field.
    /// </summary>
    private bool IsShipReady => _sailManager.IsMapRequirementMet(_activatedMapInfo.TemplateName);

    private void Show(bool isShipReady)
    {
        // An island that isn't playable is "comingsoon." and Locked, however good the ship is. For
        // a playable one the ship decides: ready gives no infix and New, not ready gives
        // "sailupgrade." and Open. The rest of the method takes New to mean that one can sail now.
        var (infix, look) = _activatedMapInfo.IsPlayable
            ? isShipReady ? ("", IslandLook.New) : ("sailupgrade.", IslandLook.Open)
            : ("comingsoon.", IslandLook.Locked);
        var name = _localizationManager.GetLocalizedString(_completedMapInfo.TranslationKey);
        var next = _localizationManager.GetLocalizedString(_activatedMapInfo.TranslationKey);
        var ending = _activatedMapInfo.IsPlayable ? "" : " "; // the key of this one text ends in a blank
        ExpeditionInfoText.Text =
            _localizationManager.GetLocalizedString($"{Texts}{infix}info{ending}", "activeAreaName", name, "nextAreaName", next);
        ExpeditionReminderText.Text = _localizationManager.GetLocalizedString(
            $"{Texts}{infix}reminder", "expeditionTime", _departure.HoursUntilClosing, "activeAreaName", name);

        Crossing.From.Show(_iconManager.GetExpeditionIcon(_completedMapInfo.TemplateName), IslandLook.Done);
        Crossing.To.Show(_iconManager.GetExpeditionIcon(_activatedMapInfo.TemplateName), look);
        Crossing.ShowShip(isShipReady);
        if (look == IslandLook.New) Crossing.Sail();

        var canLeave = look == IslandLook.New;
        StayButton.Object.SetActive(canLeave);
        LeaveButton.Object.SetActive(canLeave);
        OkayButton.Object.SetActive(!canLeave);
        // Only Open leads to the ship, so it shares the label of the button in
        // ExpeditionInfoPopup; a Locked island gets a plain confirmation. The text is also written
        // when the button is hidden, which does no harm.
        OkayButton.Face().Label.Text =
            _localizationManager.GetLocalizedString(look == IslandLook.Open ? ExpeditionInfoPopup.ToShipKey : "verb.allright");
        // Has to follow the same choice as the visible buttons, or accepting would trigger one
        // that is hidden.
        AcceptButton = canLeave ? LeaveButton : OkayButton;
    }

    private void ShowGifts()
    {
        // Take removes the promises as it returns them, so a second call would find none. That is
        // why they are stored here until OnClose.
        _promises = _rewards.Take(Data.MapIndex);
        // Hides heading and row together when there is nothing to give.
        Thanks.SetActive(_promises.Count > 0);
        foreach (var promise in _promises)
        {
            var gift = RewardTemplates.Element.Create(GiftRow);
            gift.Init(promise);
            _gifts.Add(gift);
        }
    }

    private void OnOkay()
    {
        PopupManager.Hide(this);
        // The button shows for a playable island only when the ship isn't ready, so the hint leads
        // to the sail. For one still to come, closing is enough.
        if (_activatedMapInfo.IsPlayable) _sailManager.HintDefaultSail();
    }

    private void Leave()
    {
        // Once the popup is closing, by whichever button, a late click must not start a journey.
        if (IsClosing) return;
        // Must come before Hide, because OnClose reads it to choose between cargo and rewards on
        // the spot.
        _isLeaving = true;
        PopupManager.Hide(this);
        _departure.SailTo(_activatedMapInfo);
    }
}
