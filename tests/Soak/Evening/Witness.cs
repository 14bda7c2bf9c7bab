using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Company.Clans.Hud;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.PowerUps.Hud;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Retelling;
using BrindleCove.Support;
using BrindleCove.Tools.Bot.Hands;

namespace BrindleCove.Soak.Evening;

/// <summary>Something that nobody had asked for.</summary>
/// <param name="At">In seconds from the first look at the island.</param>
/// <param name="Seconds">How long it took the player's time, their view or their freedom.</param>
public sealed record Note(double At, int Level, string Kind, string What, double Seconds)
{
    public override string ToString() =>
        $"{(int)At / 60,3}:{(int)At % 60:00}  level {Level,2}  {Kind,-20} {What}{(Seconds > 0 ? $", {Seconds:0.#} s" : "")}";
}

/// <summary>Looks on in each frame, and notes what comes by itself.</summary>
internal sealed class Witness : Component
{
    public const string Crowd = "crowd";
    public const string Tired = "no energy";
    private const string Card = "quest card";

    /// <summary>Whoever sees more looks at none.</summary>
    private const int MostControls = 15;

    /// <summary>What a touch brings is there by then.</summary>
    private const double SecondsToAnswer = 1;

    /// <summary>Whoever has touched something since is still at work.</summary>
    private const double SecondsToRest = 1.5;

    /// <summary>The machine player looks elsewhere at once. The game never does.</summary>
    private const double ShortestMove = 0.3;

    /// <summary>In cells. Less is no journey for the eyes.</summary>
    private const float ShortestWay = 2;

    private const double SecondsBetweenCounts = 10;

    /// <summary>What a tree takes. Whoever has less can't go on.</summary>
    private const int LeastEnergy = 3;

    private readonly Dictionary<string, (string Kind, double Since)> _open = [];
    private readonly HashSet<string> _buttons = [];
    private readonly List<Button> _controls = [];
    private int _mostControls = MostControls;
    private TestGame _game = null!; // both are set by Begin
    private PlayerHands _hands = null!;
    private double _start;
    private double _countsAt;
    private double _touchedAt;
    private double _askedAt;
    private bool _isCardShown;
    private (string Lesson, double Since)? _lock;
    private double? _tiredSince;
    private Vector3 _view;
    private (string Kind, Vector3 From, double Since, double Until)? _move;

    public List<Note> Notes { get; } = [];

    public void Begin(TestGame game, PlayerHands hands)
    {
        (_game, _hands, _start) = (game, hands, Time.RealNow);
        _view = View;
        var signals = game.Get<SignalBus>();
        signals.Subscribe<PopupShowStartedSignal>(signal =>
        {
            if (IsLateAnswer(signal.Popup.Data)) return;
            var isAnswer = signal.Popup.Data is RewardPopupData && HasJustTouched; // a gift for what they have just done
            if (!isAnswer && (signal.Popup.ComesByItself || signal.Popup.Data is RewardPopupData)) Open(NameOf(signal.Popup), "window");
        });
        signals.Subscribe<PopupHideStartedSignal>(signal => Close(NameOf(signal.Popup)));
        signals.Subscribe<TutorialStepStartedSignal>(signal => _open[signal.TutorialStep.GetType().Name] = ("lesson", Time.RealNow));
        signals.Subscribe<TutorialStepEndedSignal>(signal => Close(signal.TutorialStep.GetType().Name));
        signals.Subscribe<CameraDragStartedWithTouchSignal>(() => _askedAt = Time.RealNow);
    }

    protected override void OnLateUpdate()
    {
        if (Input.TouchCount > 0 || Input.KeyDown(Key.Enter) || Input.KeyDown(Key.Escape)) _touchedAt = Time.RealNow;
        WatchCard();
        WatchLocks();
        WatchView();
        WatchButtons();
        WatchEnergy();
        if (Time.RealNow < _countsAt) return;
        _countsAt = Time.RealNow + SecondsBetweenCounts;
        CountControls();
    }

    private Vector3 View => _game.Get<ICameraController>().CameraPositionController.GetWorldPosition();
    private bool HasJustTouched => Time.RealNow < Math.Max(_touchedAt, _hands.DidAt) + SecondsToAnswer;
    private bool IsScene => !_game.Get<ICutscenePlayQueue>().IsIdle;
    private bool IsWindowOpen => _game.Get<PopupManager>().IsAnyPopupOpen();
    private string? Lesson => _game.Get<ITutorialManager>().GetActiveTutorial<TutorialStep>()?.GetType().Name;

    /// <summary>The player has clicked for it some seconds ago: on what there is to read, or to have the ship mended, and has seen her.</summary>
    private static bool IsLateAnswer(BasePopupData data) => data is FoundPagePopupData or SailUpgradeRewardPopupData;

    private static string NameOf(BasePopup popup) =>
        popup.Object.Name + (popup.Data is RewardPopupData rewards ? $" \"{rewards.TranslationKey}\"" : "");

    private void Open(string what, string kind) =>
        _open[what] = (Time.RealNow < _touchedAt + SecondsToRest ? kind + " in the hand" : kind, Time.RealNow);

    private void Close(string what)
    {
        if (_open.Remove(what, out var opened)) Add(opened.Kind, what, opened.Since, Time.RealNow);
    }

    private void Add(string kind, string what, double since, double until) =>
        Notes.Add(new(since - _start, _game.Get<LevelManager>().GetLevel(), kind, what, until - since));

    /// <summary>The panel of a quest that introduces itself.</summary>
    private void WatchCard()
    {
        var isShown = _game.Get<StoryQuestsArea>().Details.Panel.IsShown();
        if (isShown == _isCardShown) return;
        _isCardShown = isShown;
        if (!isShown) Close(Card);
        else if (!HasJustTouched) Open(Card, "card");
    }

    /// <summary>Neither the view nor anything beside what is marked is theirs.</summary>
    private void WatchLocks()
    {
        var isLocked = !IsScene && !IsWindowOpen && (_game.Get<IMapInteractionManager>().GetAllMapItemInteractionsLockBin().IsLocked()
            || _game.Get<ICameraController>().CameraPositionController.UpdateLockBin.IsLocked());
        var now = isLocked ? Lesson : null;
        if (now == _lock?.Lesson) return;
        if (_lock is { } before) Add("lock", before.Lesson, before.Since, Time.RealNow);
        _lock = now == null ? null : (now, Time.RealNow);
    }

    private void WatchView()
    {
        var (before, maps) = (_view, _game.Get<MapLoadManager>());
        _view = View;
        if (maps.IsChangingMap || maps.GetActiveMap() == null || IsScene || _game.Get<IExpeditionManager>().IsChangingExpedition())
            _move = null;
        else if (Vector3.Distance(before, _view) > 0.01f)
            _move = _move is { } move ? move with { Until = Time.RealNow } : (KindOfMove, before, Time.RealNow, Time.RealNow);
        else if (_move is { } ended)
        {
            var way = Vector3.Distance(ended.From, _view);
            if (ended.Kind.Length > 0 && way > ShortestWay && ended.Until - ended.Since > ShortestMove)
                Add(ended.Kind, $"{way:0} cells", ended.Since, ended.Until);
            _move = null;
        }
    }

    /// <summary>Empty: the player has moved it or asked for the way, or a window shows what it is about.</summary>
    private string KindOfMove =>
        Time.RealNow < _askedAt + SecondsToAnswer || HasJustTouched || IsWindowOpen ? "" : Lesson != null ? "view in a lesson" : "view";

    private void WatchButtons()
    {
        foreach (var area in Scenes.All<HudAreaBaseComponent>().Where(area => area.IsShown() && area is not DockButton { IsOn: false }))
        {
            var kind = "button" + LookOf(area);
            if (_buttons.Add(area.GetType().Name + kind)) Add(kind, area.GetType().Name, Time.RealNow, Time.RealNow);
        }
    }

    private void WatchEnergy()
    {
        var isTired = _game.Count(ExchangeType.Score, ScoreType.Energy) < LeastEnergy;
        if (isTired == _tiredSince.HasValue) return;
        if (_tiredSince is { } since) Add(Tired, "", since, Time.RealNow);
        _tiredSince = isTired ? Time.RealNow : null;
    }

    /// <summary>All that can be pressed round the island, once for each new record.</summary>
    private void CountControls()
    {
        if (IsScene || IsWindowOpen || _game.Get<ScreenDock>().IsUnfolded) return;
        _controls.Clear();
        _game.Get<HudController>().Object.GetAll(_controls, below: true);
        _controls.RemoveAll(control => control.Object.GetAbove<HudAreaBaseComponent>() is not { } area || !area.IsShown()
            || !control.Object.ActiveInHierarchy
            || EventSystem.TopUiAt(UIUtils.GetWorldRect(control.RectTransform).Center)?.GetAbove<Button>() != control);
        if (_controls.Count <= _mostControls) return;
        _mostControls = _controls.Count;
        Add(Crowd,
            $"{_controls.Count}: {string.Join(", ", _controls.Select(control => control.Object.GetAbove<HudAreaBaseComponent>()!.GetType().Name))}", Time.RealNow, Time.RealNow);
    }

    private static string LookOf(HudAreaBaseComponent area) => area switch
    {
        DockButton { Look.IsLocked: true } or ClanArea { LockedArea.ActiveSelf: true } or PowerUpArea { LockedArea.ActiveSelf: true }
            or ExpeditionArea { LockedView.ActiveSelf: true } => " with a lock",
        DockButton { Look.Until: not null } => " with an end",
        _ => "",
    };
}
