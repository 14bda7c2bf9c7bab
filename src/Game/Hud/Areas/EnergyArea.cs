using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buffs.Player;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>
/// The player's energy and how much they can have, with the time until the next one grows back. Gains are counted up, single
/// ones that grew back just appear. With a mouse it is mostly out of sight, for it grows back while they walk about: it comes when there
/// is little left, when some flies to it, or with all others when the mouse nears the edge. On the first island nobody sees it before it
/// runs short.
/// </summary>
public sealed class EnergyArea : HudAreaBaseComponent, IInterruptible
{
    private const float CountSeconds = 1.8f;

    /// <summary>Nobody needs a clock for less.</summary>
    private const int ShortestWaitSeconds = 10;
    private static readonly Color ExceededEnergyColor = Color.FromHex("#ffe26b");
    private static readonly Color BuffedEnergyColor = Color.FromHex("#9df07a");

    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly TiredPlayer _tiredPlayer = null!;
    [Inject] private readonly IBuffManager _buffManager = null!;
    [Inject] private readonly IMapItemRemoveManager _mapItemRemoveManager = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly HudController _hudController = null!;

    private readonly Wait routineWait = Wait.Seconds(0.25f);
    private Routine? timeTextRoutine;
    private Tweener? refreshAnim;
    private int shownEnergy;
    private int _shownCapacity = -1; // nothing is written yet
    private bool _isLow;
    private bool _isOnFirstIsland;
    private bool _isInterrupted;
    private bool _isOverWindow;

    public RectTransform Content = null!; // all of these are set by the scene
    public Label EnergyText = null!;

    /// <summary>Takes a share from 0 to 1.</summary>
    public Action<float> Slider = null!;
    public SceneObject SliderFill = null!;
    public Button Button = null!;
    public SceneObject TimeArea = null!;
    public TimeSpanUI TimeSpanUI = null!;
    public EnergyFillBubble FillBubble = null!;

    private int Energy => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Energy);
    private int Capacity => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.MaxEnergy);

    public override bool IsCounter => true;

    public override bool HasNews => _isLow || FillBubble.IsActive;

    protected override bool WantsToBeSeen => !_isOnFirstIsland || HasNews;

    /// <summary>Potions, too: only the window of an encounter counts them.</summary>
    public override bool Takes(ExchangeData exchange) => exchange is
    { Type: ExchangeType.Score, SubType: ScoreType.Energy or ScoreType.MaxEnergy }
        or { Type: ExchangeType.PowerUp, SubType: PowerUpType.EncounterPotion };

    /// <summary>What it is for, and how fast it comes back; or, when nothing is missing, up to how much it does.</summary>
    public override string FindName(LocalizationManager texts)
    {
        if (!_energyManager.IsReady()) return "";
        var (key, amount) = Energy >= Capacity
            ? ("hud.name.energy.full", Capacity)
            : ("hud.name.energy", _energyManager.GetGrowthInMinute(ScoreType.Energy));
        return texts.GetLocalizedString(key, "amount", amount.ToString(CultureInfo.InvariantCulture));
    }

    public override void RefreshView()
    {
        refreshAnim?.Kill();
        refreshAnim = null;
        Show(Energy);
        SliderFill.SetActive(shownEnergy != 0);
        RefreshTimeArea();
    }

    /// <summary>What grows back comes quietly, but a gift wants to be seen.</summary>
    public override void AwaitTweens() => SpeakUp();

    /// <summary>The maximum has grown.</summary>
    /// <param name="newCapacity">How much has come to it. The counter reads the sum from the inventory.</param>
    public void AnimateUpgrade(int newCapacity)
    {
        SpeakUp();
        RefreshWithAnimate();
        Animator.Play(HudClips.Upgrade, from: 0);
    }

    /// <summary>Nobody waits for energy while they play something else.</summary>
    public void LockInterrupt() => SetInterrupted(true);
    public void UnlockInterrupt() => SetInterrupted(false);

    protected override void OnCreate() => Listen<MapLoadingStartedSignal>(signal =>
    {
        _isOnFirstIsland = MapTypeHelper.IsTutorialMap(signal.LoadingMapIndex);
        CheckLocks();
    });

    protected override void OnAnimateTweenReach() => SpeakUp();

    protected override void OnEnable() => StartRoutine(Activate());

    protected override void OnLateUpdate()
    {
        var isOverWindow = !_hudController.IsBehindWindows || Transform.Parent == _hudController.InFrontOfPopupsLayer;
        if (isOverWindow == _isOverWindow || !_energyManager.IsReady()) return;
        _isOverWindow = isOverWindow;
        RefreshTimeArea();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        timeTextRoutine = null;
        Button.Clicked.RemoveAll();
    }

    private IEnumerator Activate()
    {
        while (!_energyManager.IsReady()) yield return null;
        ListenWhileEnabled<InventoryUpdatedSignal>(OnInventoryUpdated);
        ListenWhileEnabled<EnergyCapacityUpgradedSignal>(RefreshWithAnimate);
        ListenWhileEnabled<MapItemEnergyInsufficientSignal>(OnEnergyInsufficient);
        ListenWhileEnabled<BasicMapItemFocusedSignal>(OnMapItemFocused);
        Button.Clicked.Replace(() => _bankPopupOpener.Open(BankPopupShowSource.EnergyHud, ScoreType.Energy));
        RefreshView();
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal is { Type: ExchangeType.Score, SubType: ScoreType.Energy or ScoreType.MaxEnergy }) RefreshWithAnimate();
    }

    private void OnMapItemFocused(BasicMapItemFocusedSignal signal) =>
        FillBubble.TryActivate(_mapItemRemoveManager.GetRequiredEnergy(signal.MapItem.Definition));

    private void OnEnergyInsufficient()
    {
        // Somebody came too late to their work, and the player is busy with something else
        if (_mergeLaunchManager.IsAway || _popupManager.Uppermost != null) return;
        FillBubble.Deactivate();
        SpeakUp();
        Content.ShakeHead();
        RefreshTimeArea();
        _tiredPlayer.Advise(BankPopupShowSource.MapItemRemoveEnergy);
    }

    private void RefreshWithAnimate()
    {
        var energy = Energy;
        if (energy == shownEnergy + 1)
        {
            RefreshView();
            return;
        }

        refreshAnim?.Kill();
        SliderFill.SetActive(true);
        refreshAnim = Tween.Value((float)shownEnergy, energy, CountSeconds, Show).Eased(Ease.Linear).On(this).OnComplete(RefreshView);
        RefreshTimeArea();
    }

    private void Show(float energy)
    {
        var (whole, capacity) = ((int)MathF.Round(energy, MidpointRounding.ToEven), Capacity);
        if ((whole, capacity) != (shownEnergy, _shownCapacity)) // it counts for seconds, and most frames change nothing
        {
            (shownEnergy, _shownCapacity) = (whole, capacity);
            EnergyText.Text = Describe(whole, capacity);
        }

        var wasLow = _isLow;
        _isLow = EnergyShortage.IsNear(energy, capacity);
        if (_isLow != wasLow) CheckLocks();
        Slider(capacity == 0 ? 0 : Math.Clamp(energy / capacity, 0, 1));
    }

    private string Describe(int energy, int capacity)
    {
        if (energy >= capacity) return HeldText.Colored(energy, ExceededEnergyColor);
        return _buffManager.GetTotalBuffValue<IncreaseEnergyCapBuffHandler>() > 0
            ? string.Create(CultureInfo.InvariantCulture, $"{energy}/{HeldText.Colored(capacity, BuffedEnergyColor)}")
            : string.Create(CultureInfo.InvariantCulture, $"{energy}/{capacity}");
    }

    private void SetInterrupted(bool isInterrupted)
    {
        _isInterrupted = isInterrupted;
        RefreshTimeArea();
    }

    /// <summary>Not while the counter is seen over a window: on a small screen the time would lie on its title.</summary>
    private void RefreshTimeArea()
    {
        var isGrowing = Energy < Capacity;
        var takesLong = _energyManager.GetEnergyHandler(ScoreType.Energy).EnergyAddPeriod >= ShortestWaitSeconds;
        TimeArea.SetActive(isGrowing && takesLong && !FillBubble.IsActive && !_isInterrupted && !_isOverWindow);
        if (isGrowing && takesLong && timeTextRoutine is not { IsRunning: true }) timeTextRoutine = StartRoutine(CountDown());
    }

    private IEnumerator CountDown()
    {
        var shown = -1;
        while (_energyManager.GetNextUpdateRemainingTime(ScoreType.Energy) is > 0 and var left)
        {
            // Written only when it changes: four times a second would be a lot of text.
            if (shown != (int)left)
            {
                _energyManager.SetEnergyTimerFormat(TimeSpanUI, left);
                TimeSpanUI.SetTimeSpan(TimeSpan.FromSeconds(shown = (int)left));
            }

            yield return routineWait;
        }
    }
}
