using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Taverns.Popup;

/// <summary>The kitchen at night: how long it stays closed, and what it costs to open it now.</summary>
public sealed class TavernClosedStateView : Component
{
    private const float DropWithoutButton = 58;

    [Inject] private readonly ITavernManager _tavernManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private MapItemDefinition _definition = null!; // set by Init

    // Set by the template.
    public ClockParts RemainingDownTimeUI { get; set; } = null!;
    public GemButton DownTimeSkipButton { get; set; } = null!;

    /// <summary>Until it opens by itself.</summary>
    public RectTransform Countdown { get; set; } = null!;

    /// <summary>With what they say.</summary>
    public RectTransform Chef { get; set; } = null!;

    public void Init(MapItemDefinition definition) => _definition = definition;

    public void Activate()
    {
        Chef.Object.SetActive(true);
        RemainingDownTimeUI.Count(() => _tavernManager.GetTavernRemainingDownTime(_definition.MapIndex, _definition.Id!));
        RemainingDownTimeUI.Time.SetTickCallback(_ => DownTimeSkipButton.Refresh(DownTimeSkipGemAmount));
        DownTimeSkipButton.Init(DownTimeSkipGemAmount, OnDownTimeSkipButtonPressed, GemSpendReasonType.TavernCooldownTimeSkip);
        Countdown.AnchoredPosition = new(0, DownTimeSkipButton.IsWelcome ? 0 : -DropWithoutButton);
        _signalBus.Fire(new TavernClosedStateActivatedSignal());
    }

    /// <summary>For a lesson, which makes it free: the chef steps out of their kitchen to say so.</summary>
    public void SetFreeGemAmount()
    {
        if (DownTimeSkipButton.IsWelcome) Chef.Object.SetActive(false);
    }

    public void OnDownTimeSkipButtonPressed()
    {
        if (_gemPurse.Ask(DownTimeSkipButton.Price, BankPopupShowSource.TavernDownTime) is not { } price) return;
        if (price.Value == 0 && !_tutorialManager.IsAnyTutorialActive()) LogManager.LogAction(LogConstants.TAVERN_TUTO_SKIP_FREE);
        if (_tavernManager.SkipTavernDownTimeWithGem(_definition.MapIndex, _definition.Id!, -price.Value))
            _tweenManager.ShowSpentGems(DownTimeSkipButton.Transform.Position, -price.Value);
    }

    private int DownTimeSkipGemAmount => _tavernManager.GetTavernDownTimeSkipGemAmount(_definition.MapIndex, _definition.Id!);
}
