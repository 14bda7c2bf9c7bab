using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Merge.Events;
using BrindleCove.Game.Merge.Looks;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.Game.Merge.Popup;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Lesson;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.Game.Merge.Table;

/// <summary>Odda's trunk: things come out as long as it is held. Without energy it shuts, and no shop opens by itself.</summary>
public sealed class MergeGeneratorArea : Component, ITutorialSubscriber
{
    public static readonly ParticleEffect SteamEffect = new()
    {
        Loops = true,
        Rate = 2.2f,
        Area = new(-24, -4, 48, 8),
        Life = new(1.3f, 2),
        Direction = new(70, 110),
        Speed = new(46, 80),
        Size = new(1.1f, 2),
    };

    private const float BarSeconds = 1;
    private const float SecondsBetweenBobs = 60;

    /// <summary>So much lower the trunk is when it is shut.</summary>
    private const float LidHeight = 50;

    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    private Transform _generateButtonTransform = null!; // made by OnStart
    private int _generatorId = 2;
    private bool _tutorialGenerateUsed;
    private bool _isShut;
    private float _shownShare;
    private double _nextByKey;

    public RectTransform GeneratorBasket { get; set; } = null!; // all of these are set by the scene
    public RectTransform SpawnPoint { get; set; } = null!;
    public Image Trunk { get; set; } = null!;
    public SceneObject Light { get; set; } = null!;
    public ParticleEmitter Steam { get; set; } = null!;

    /// <summary>She stands behind the trunk and has to be cut off by its lid.</summary>
    public RectTransform Odda { get; set; } = null!;
    public MiniBaseButton GeneratorButton { get; set; } = null!;

    /// <summary>In the place of the other while there is no energy.</summary>
    public MiniBaseButton ShutTrunk { get; set; } = null!;

    /// <summary>Odda's, who stands behind it.</summary>
    public OddaTalk Talk { get; set; } = null!;
    public GreaseGauge Gauge { get; set; } = null!;
    public TableButton StoreButton { get; set; } = null!;
    public TableButton PermanentStoreButton { get; set; } = null!;
    public Label CurrentEnergyText { get; set; } = null!;
    public BarParts EnergyProgress { get; set; } = null!;
    public ClockParts TimeDifferenceUI { get; set; } = null!;

    /// <summary>What a finger on the trunk does, a key can do, too.</summary>
    public void HoldByKey(bool isHeld)
    {
        if (!isHeld) _nextByKey = 0;
        else if (_isShut)
        {
            if (_nextByKey == 0) TellShut();
            _nextByKey = double.PositiveInfinity; // until it is pressed anew
        }
        else if (Time.RealNow >= _nextByKey)
        {
            // The first thing comes at once, and a key that is only pressed slowly mustn't bring a second.
            var isFirst = _nextByKey == 0;
            _nextByKey = Time.RealNow + (MiniBaseButton.HoldSeconds * (isFirst ? 2 : 1));
            GenerateNewTile(isHeldOn: !isFirst);
        }
    }

    /// <summary>Only now it can be held: the lesson waits for a click, however long that takes.</summary>
    public void OnTutorialComplete() =>
        GeneratorButton.OnHoldCallback = () => GenerateNewTile(isHeldOn: GeneratorButton.HasActed);

    public void ShowStorePanel()
    {
        if (!_popupManager.IsOpen<MergeShopPopup>()) _popupManager.Show<MergeShopPopup>();
    }

    protected override void OnCreate() => MergeGameTutorialManager.Instance.AddDelegate(this);

    protected override void OnStart()
    {
        _generateButtonTransform = new SceneObject("TrunkMouth", TileMap.Instance.Transform).Transform;
        _generatorId = _mergeEventManager.GetActiveEvent()?.GeneratorId ?? _generatorId;
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        GeneratorButton.Clicked.Add(() => GenerateNewTile(isHeldOn: false));
        StoreButton.Clicked.Add(ShowStorePanel);
        PermanentStoreButton.Clicked.Add(ShowStorePanel);
        ShutTrunk.Clicked.Add(TellShut);
        Tween.Sequence().Append(GeneratorBasket.Punch(new(0.03f, 0.05f, 0), 0.5f, 2, 0.5f)).Hold(1).Repeat(-1).On(this);
        Tween.Sequence().Hold(SecondsBetweenBobs).Append(StoreButton.Transform.Punch(new(0.3f, 0.3f, 0), 0.8f, 4)).Repeat(-1).On(this);
        _isShut = _mergeEnergyManager.Energy == 0;
        ShowLid();
        RefreshGeneratorView(progressive: false);
        SetCountownVisuals();
    }

    protected override void OnDestroy()
    {
        _mergeEnergyManager.RemoveFromTimerFinishAction(TimerFinishAction);
        if (MergeGameTutorialManager.IsManagerActive()) MergeGameTutorialManager.Instance.RemoveDelegate(this);
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal is not { Type: ExchangeType.Score, SubType: ScoreType.MergeEnergy }) return;
        RefreshGeneratorView(progressive: true);
        if (TimeDifferenceUI.Root.Object.ActiveSelf != (_mergeEnergyManager.Energy == 0)) RefreshCooldownVisual();
    }

    private void SetCountownVisuals()
    {
        _mergeEnergyManager.AddToTimerFinishAction(TimerFinishAction);
        RefreshCooldownVisual();
    }

    private void TimerFinishAction()
    {
        RefreshGeneratorView(progressive: false);
        RefreshCooldownVisual();
    }

    private void RefreshGeneratorView(bool progressive)
    {
        var (energy, most) = (_mergeEnergyManager.Energy, _mergeEnergyManager.GetMaxEnergy());
        CurrentEnergyText.Text = string.Create(CultureInfo.InvariantCulture, $"{energy}/{most}");
        var share = Math.Clamp(energy / (float)Math.Max(1, most), 0, 1);
        Tween.Kill(EnergyProgress.Mask);
        if (progressive) Tween.Value(_shownShare, share, BarSeconds, ShowShare).On(EnergyProgress.Mask);
        else ShowShare(share);
        if (_isShut == (energy == 0)) return;
        _isShut = energy == 0;
        _soundManager.PlaySoundIfExists(_isShut ? "mergeTrunkClose" : "mergeTrunkOpen");
        ShowLid();
        if (_isShut) _signalBus.Fire(new MergeInfoAreaClearSignal()); // she has something to say now
    }

    /// <summary>The plus is the only way to more: nobody opens the shop by mistake.</summary>
    private void ShowLid()
    {
        Trunk.Sprite = MergeBoardLooks.Picture(_isShut ? "trunk-0" : "trunk");
        Light.SetActive(!_isShut);
        Odda.AnchoredPosition = new(0, _isShut ? -LidHeight : 0);
        GeneratorButton.Object.SetActive(!_isShut);
        ShutTrunk.Object.SetActive(_isShut);
        StoreButton.Object.SetActive(_isShut && _gemOffers.AreOn);
        PermanentStoreButton.Object.SetActive(!_isShut && _gemOffers.AreOn);
        Steam.SetThrowing(_isShut);
    }

    private void ShowShare(float share)
    {
        _shownShare = share;
        EnergyProgress.Show(share);
    }

    /// <summary>Nobody needs a clock as long as there is something to play with.</summary>
    private void RefreshCooldownVisual()
    {
        var isEmpty = _mergeEnergyManager.Energy == 0;
        TimeDifferenceUI.Root.Object.SetActive(isEmpty);
        if (isEmpty) TimeDifferenceUI.Count(_timerManager.GetSecondsToFinish(_mergeEnergyManager.GetTimerIdentifier()));
    }

    private void SetTweenSourcePosition(TileMap map)
    {
        var place = map.Camera.ScreenToWorld(new(SpawnPoint.Position.X, SpawnPoint.Position.Y));
        _generateButtonTransform.Position = place with { Z = map.BoardContainer.Position.Z };
    }

    /// <param name="isHeldOn">The same press has asked before. Then it doesn't say each time that there is no room.</param>
    private void GenerateNewTile(bool isHeldOn)
    {
        var map = TileMap.Instance;
        if (!map.IsLoaded() || _popupManager.IsAnyPopupOpen() || (MergeGameTutorialManager.IsLessonOn && _tutorialGenerateUsed)) return;
        SetTweenSourcePosition(map);
        var result = map.DrawFromGenerator(_generatorId, _generateButtonTransform);
        if (result == DrawResult.Drawn)
        {
            _tutorialGenerateUsed = true;
            _soundManager.PlaySoundIfExists(BoardSounds.Generator);
        }
        else if (result == DrawResult.NoRoom && (!isHeldOn || !_topTooltip.IsShowing)) TellFull();
    }

    /// <summary>Somebody knocks at the lid: Odda says what can be done until it opens.</summary>
    private void TellShut()
    {
        _signalBus.Fire(new MergeInfoAreaClearSignal());
        Talk.Repeat();
        Rattle();
    }

    private void TellFull()
    {
        _topTooltip.AnimateShow("tooltip.merge.board.full", MergeScreen.RemarkPlace);
        Rattle();
    }

    private void Rattle()
    {
        _soundManager.PlaySoundIfExists("mergeTrunkFull");
        Trunk.Transform.PunchRotation(new(0, 0, 4), 0.5f, 8);
    }
}
