using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Colors;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Claimables.OnMap;

/// <summary>The bubble over a building that gives something: what it gives, what it asks for, or how long it rests.</summary>
public sealed class ClaimableMapItemInteractionUI : Component
{
    private const string CLOSE_DURATION_KEY = "Claimable.EnergyState.CloseDuration";
    private const float DEFAULT_CLOSE_DURATION = 8;
    private const float PopSeconds = 0.28f;

    /// <summary>So long it says when there is more to whoever asks, and in passing to whoever has just taken something.</summary>
    private const float AnswerSeconds = 7;
    private const float FarewellSeconds = 2.5f;

    [Inject] private readonly IClaimableManager _claimableManager = null!;
    [Inject] private readonly IBuildingInteractionHandler _buildingInteractionHandler = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly FleetingThings _fleetingThings = null!;
    [Inject] private readonly TextColorInfoProvider _textColorInfoProvider = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;

    private MapItem _mapItem = null!; // set by Init
    private Tweener? _delayedClose;
    private RectTransform? _closing;

    // Set by the template.
    public Button Button { get; set; } = null!;
    public RectTransform ClaimState { get; set; } = null!;
    public Image RewardIcon { get; set; } = null!;
    public RectTransform EnergyState { get; set; } = null!;
    public Label EnergyAmountText { get; set; } = null!;

    /// <summary>The price without the player's advantages, struck out.</summary>
    public Label DiscountEnergyAmountText { get; set; } = null!;
    public SceneObject DiscountEnergyArea { get; set; } = null!;
    public RectTransform ResourceItemRequirementBubble { get; set; } = null!;
    public Image RequirementIcon { get; set; } = null!;
    public Label RequirementText { get; set; } = null!;
    public RectTransform CooldownState { get; set; } = null!;
    public Image CooldownIcon { get; set; } = null!;
    public ClockParts TimeText { get; set; } = null!;
    public GemButton SkipGemButton { get; set; } = null!;
    public RectTransform BoostInfo { get; set; } = null!;
    public Label BoostInfoText { get; set; } = null!;

    public void Init(MapItem mapItem, Action onClick)
    {
        _mapItem = mapItem;
        Button.Clicked.Replace(onClick);
        HideUI();
    }

    /// <summary>It can be taken, or paid for.</summary>
    public bool IsAnyClaimStateEnabled() =>
        ClaimState.Object.ActiveSelf || EnergyState.Object.ActiveSelf || ResourceItemRequirementBubble.Object.ActiveSelf;

    public void ShowClaimBubble()
    {
        _delayedClose?.Kill();
        CooldownState.Object.SetActive(false);
        var requirement = _claimableManager.GetClaimRequirement(Building);
        var asks = _claimableManager.HasClaimRequirement(Building);
        var asksEnergy = asks && requirement is { Type: ExchangeType.Score, SubType: ScoreType.Energy };
        ClaimState.Object.SetActive(!asks);
        ResourceItemRequirementBubble.Object.SetActive(asks && !asksEnergy);
        if (asksEnergy) ShowEnergy(requirement.Value);
        else EnergyState.Object.SetActive(false);
        if (asks && !asksEnergy) ShowRequirement(requirement);

        var reward = _claimableManager.GetRewardsFromItem(Building)[0];
        _inventoryInfoProvider.SetIcon(RewardIcon, reward);
        BoostInfo.Object.SetActive(_claimableManager.IsBoosterEnabled(Building));
        WriteBoost();
    }

    /// <param name="isAsked">Else it only waves goodbye.</param>
    public void ShowCooldownBubble(bool isAsked = true)
    {
        HideUI();
        _inventoryInfoProvider.SetIcon(CooldownIcon, _claimableManager.GetRewardsFromItem(Building)[0]);
        SkipGemButton.Init(Price, () => _claimableManager.SkipWithGem(Building, SkipGemButton.Price), GemSpendReasonType.TimeSkip);
        SkipGemButton.Show(_claimableManager.CanSkipWithGem(Building));
        SkipGemButton.LeaveOutSecondClick(); // it may take the place of the bubble that was clicked
        CooldownState.MakeHigh(
            SkipGemButton.Object.ActiveSelf ? ClaimableTemplates.RestPaper : ClaimableTemplates.RestPaperWithoutButton);
        EnableStateBubble(CooldownState, true);
        _fleetingThings.Add(CooldownState.Object, OnGroundTouchSuccess);
        TimeText.Count(() => _claimableManager.GetRemainingTime(Building), () => EnableStateBubble(CooldownState, false));
        TimeText.Time.SetTickCallback(_ => SkipGemButton.Refresh(Price));
        CloseRestAfter(isAsked ? AnswerSeconds : FarewellSeconds);
    }

    public void HideUI()
    {
        _delayedClose?.Kill();
        foreach (var state in (RectTransform[])[ClaimState, EnergyState, ResourceItemRequirementBubble, CooldownState, BoostInfo])
            state.Object.SetActive(false);
    }

    /// <summary>The player touched something else, or points at it: how long it rests doesn't matter any more.</summary>
    public void OnGroundTouchSuccess()
    {
        if (CooldownState.Object.ActiveSelf) EnableStateBubble(CooldownState, false);
    }

    protected override void OnCreate()
    {
        Listen<DelayedInventoryUpdatedSignal>(_ =>
        {
            if (ResourceItemRequirementBubble.Object.ActiveSelf) ShowRequirement(_claimableManager.GetClaimRequirement(Building));
        });
        Listen<LanguageChangedSignal>(WriteBoost); // it hangs there until somebody comes
        Listen<BuffAddedSignal>(FollowWind);
        Listen<BuffRemovedSignal>(FollowWind);
        Listen<PricePointedAtSignal>(signal =>
        {
            if (signal.MapItem != null) OnGroundTouchSuccess();
        });
        Listen<MapItemTouchSuccessSignal>(signal =>
        {
            if (signal.MapItem != _mapItem) OnGroundTouchSuccess();
        });
    }

    protected override void OnLateUpdate()
    {
        var paper = FindPaper();
        Button.Object.SetActive(paper != null); // unseen it would take the taps for what lies behind
        if (paper == null) return;

        // All of the bubble is the bubble's, not the market's behind it
        var size = new Vector2(paper.Rect.Width, paper.AnchoredPosition.Y + (paper.Rect.Height / 2)); // with its tail
        Button.Rect().SetSize(size);
        Follow(size);
    }

    private MapItemDefinition Building => _mapItem.Definition;
    private TextColorInfoCollection Colors => _textColorInfoProvider.infoCollection;
    private int Price => _claimableManager.GetSkipWithGemAmount(Building);

    private RectTransform? FindPaper()
    {
        if (CooldownState.Object.ActiveSelf) return CooldownState;
        if (EnergyState.Object.ActiveSelf) return EnergyState;
        if (ResourceItemRequirementBubble.Object.ActiveSelf) return ResourceItemRequirementBubble;
        return ClaimState.Object.ActiveSelf ? ClaimState : null;
    }

    private void Follow(Vector2 size)
    {
        var canvas = _buildingInteractionHandler.CanvasRT.Rect.Size;
        var place = BelowCounters.Hang(
            _buildingInteractionHandler.GetUISpacePosition(_mapItem.GetUIAnchorPosition()), canvas, size.Y);
        this.Rect().AnchoredPosition = place + _hudRoom.FindWayOff(new(place.X - (size.X / 2), place.Y, size.X, size.Y), canvas);
    }

    private void ShowEnergy(int amount)
    {
        WriteEnergy(amount);
        EnableStateBubble(EnergyState, true);
        var seconds = _configurationManager.GetFloatConfiguration(CLOSE_DURATION_KEY, DEFAULT_CLOSE_DURATION);
        _delayedClose = Tween.Delay(seconds, () => EnableStateBubble(EnergyState, false)).On(this);
    }

    /// <summary>The player pays what they read, also if a wind comes up or falls meanwhile.</summary>
    private void FollowWind()
    {
        if (EnergyState.Object.ActiveSelf) WriteEnergy(_claimableManager.GetClaimRequirement(Building).Value);
    }

    private void WriteEnergy(int amount)
    {
        var usual = _claimableManager.GetItemEnergyRequirementNonBuffed(Building);
        EnergyAmountText.Text = string.Create(CultureInfo.InvariantCulture, $"−{amount}"); // a price, no gift
        DiscountEnergyAmountText.Text = usual.ToString(CultureInfo.InvariantCulture);
        DiscountEnergyArea.SetActive(amount < usual);
        var width = amount < usual ? ClaimableTemplates.EnergyPaperWithDiscount : ClaimableTemplates.EnergyPaper;
        EnergyState.SetSize(EnergyState.Rect.Size with { X = width });
    }

    /// <summary>The question whether they spend gems would go with the button that asks it, so that is answered first.</summary>
    private void CloseRestAfter(float seconds) => _delayedClose = Tween.Delay(seconds, () =>
    {
        if (_popupManager.IsOpen<GemSpendConfirmationPopup>()) CloseRestAfter(FarewellSeconds);
        else EnableStateBubble(CooldownState, false);
    }).On(this);

    private void WriteBoost() => BoostInfoText.Text = _localizationManager.GetLocalizedString(
        "label.left", "count", _claimableManager.GetRemainingBoostCount(Building).ToString(CultureInfo.InvariantCulture));

    private void ShowRequirement(ExchangeData requirement)
    {
        _inventoryInfoProvider.SetIcon(RequirementIcon, requirement);
        var held = _inventoryManager.GetValue(requirement.Type, requirement.SubType);
        RequirementText.Text =
            HeldText.Of(held, requirement.Value, held >= requirement.Value ? Colors.greenColor : Colors.redColor);
    }

    private void EnableStateBubble(RectTransform state, bool on)
    {
        if (!on && _closing == state) return; // another touch elsewhere: it would start from its full size again
        _closing = on ? null : state;
        _delayedClose?.Kill();
        Tween.Kill(state);
        state.Object.SetActive(true);
        state.LocalScale = new(on ? 0 : 1);
        var change = state.ScaleTo(on ? 1 : 0, PopSeconds).Eased(on ? Ease.OutBack : Ease.InBack).On(state);
        if (on) return;
        BoostInfo.Object.SetActive(false); // it would stay behind in the air
        change.OnComplete(() =>
        {
            state.Object.SetActive(false);
            _closing = null;
        });
    }
}
