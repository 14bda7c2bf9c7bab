using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>It rests: for how long, and what it costs to wake it.</summary>
public sealed class FurnaceCooldownState : Component
{
    private const double SecondsBetweenUpdates = 0.2;

    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private BaseFurnacePopup _popup = null!; // set by Init
    private double _next;

    public Label RestText { get; set; } = null!; // these are set by the template
    public Label TimeText { get; set; } = null!;
    public RectTransform Clock { get; set; } = null!;
    public GemButton SkipGemButton { get; set; } = null!;

    public void Init(BaseFurnacePopup popup)
    {
        _popup = popup;
        RestText.Text = _localizationManager.GetLocalizedString(FurnaceTexts.Resting(Building.ItemSubType));
        SkipGemButton.Init(CooldownSkipPrice, OnGemSpendRequested, GemSpendReasonType.TimeSkip);
        if (!SkipGemButton.IsWelcome) Clock.At(Align.UpperCenter, 0, Clock.AnchoredPosition.Y);
    }

    /// <summary>The player has agreed to the price.</summary>
    public void OnGemSpendRequested()
    {
        if (_gemPurse.Ask(SkipGemButton.Price, BankPopupShowSource.FurnacePrizeCooldown) is { } price
            && _furnaceManager.ResetPrizeCooldownWithGem(Building, -price.Value))
            _tweenManager.ShowSpentGems(SkipGemButton.Transform.Position, -price.Value);
    }

    protected override void OnEnable()
    {
        _next = 0;
        _signalBus.Fire(new FurnaceCooldownStateShownSignal());
    }

    protected override void OnDisable() => _signalBus.Fire(new FurnaceCooldownStateHiddenSignal());

    protected override void OnUpdate()
    {
        if (Time.Now < _next) return;
        _next = Time.Now + SecondsBetweenUpdates;
        var left = TimeSpan.FromSeconds(MathF.Ceiling(_furnaceManager.GetPrizeCooldownRemainingTime(Building.MapIndex, Building.Id!)));
        TimeText.Text = DurationText.Wait.Write(left, _localizationManager);
        SkipGemButton.Refresh(CooldownSkipPrice);
    }

    private MapItemDefinition Building => _popup.MapItem.Definition;
    private int CooldownSkipPrice => _furnaceManager.GetPrizeCooldownSkipGemAmount(Building.MapIndex, Building.Id!);
}
