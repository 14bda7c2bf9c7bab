using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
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
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tutorial;
using BrindleCove.Support;

namespace BrindleCove.Soak.Evening;

/// <summary>Something that nobody had asked for.</summary>
/// <param name="At">In seconds from the first look at the island.</param>
/// <param name="Seconds">How long it took the player's time, his view or his freedom.</param>
internal sealed record Note(double At, int Level, string Kind, string What, double Seconds)
{
    public override string ToString() => $"{(int)At / 60,3}:{(int)At % 60:00}  level {Level,2}  {Kind,-20} {What}{(Seconds > 0 ? $", {Seconds:0.#} s" : "")}";
}

/// <summary>Looks on in each frame, and notes what comes by itself.</summary>
internal sealed class Witness : Component
{
    private const string Card = "quest card";

    /// <summary>What a touch brings is there by then.</summary>
    private const double SecondsToAnswer = 1;

    /// <summary>Whoever has touched something since is still at work.</summary>
    private const double SecondsToRest = 1.5;

    /// <summary>The machine player looks elsewhere at once. The game never does.</summary>
    private const double ShortestMove = 0.3;

    /// <summary>In cells. Less is no journey for the eyes.</summary>
    private const float ShortestWay = 2;

    private readonly Dictionary<string, (string Kind, double Since)> _open = [];
    private readonly HashSet<string> _buttons = [];
    private TestGame _game = null!; // set by Begin
    private double _start;
    private double _touchedAt;
    private double _askedAt;
    private bool _isCardShown;
    private (string Lesson, double Since)? _lock;
    private Vector3 _view;
    private (string Kind, Vector3 From, double Since, double Until)? _move;

    public List<Note> Notes { get; } = [];

    public void Begin(TestGame game)
    {
        (_game, _start) = (game, Time.RealNow);
        _view = View;
        var signals = game.Get<SignalBus>();
        signals.Subscribe<PopupShowStartedSignal>(signal =>
        {
            if (signal.Popup.ComesByItself || (signal.Popup.Data is RewardPopupData && !HasJustTouched)) Open(signal.Popup.Object.Name, "window");
        });
        signals.Subscribe<PopupHideStartedSignal>(signal => Close(signal.Popup.Object.Name));
        signals.Subscribe<TutorialStepStartedSignal>(signal => _open[signal.TutorialStep.GetType().Name] = ("lesson", Time.RealNow));
        signals.Subscribe<TutorialStepEndedSignal>(signal => Close(signal.TutorialStep.GetType().Name));
        signals.Subscribe<CameraDragStartedWithTouchSignal>(() => _askedAt = Time.RealNow);
        signals.Subscribe<GuideStartedSignal>(() => _askedAt = Time.RealNow); // one that he hasn't asked for moves nothing yet
    }

    protected override void OnLateUpdate()
    {
        if (Input.TouchCount > 0) _touchedAt = Time.RealNow;
        WatchCard();
        WatchLocks();
        WatchView();
        WatchButtons();
    }

    private Vector3 View => _game.Get<ICameraController>().CameraPositionController.GetWorldPosition();
    private bool HasJustTouched => Time.RealNow < _touchedAt + SecondsToAnswer;
    private bool IsScene => !_game.Get<ICutscenePlayQueue>().IsIdle;
    private bool IsWindowOpen => _game.Get<PopupManager>().IsAnyPopupOpen();
    private string? Lesson => _game.Get<ITutorialManager>().GetActiveTutorial<TutorialStep>()?.GetType().Name;

    private void Open(string what, string kind) => _open[what] = (Time.RealNow < _touchedAt + SecondsToRest ? kind + " in the hand" : kind, Time.RealNow);

    private void Close(string what)
    {
        if (_open.Remove(what, out var opened)) Add(opened.Kind, what, opened.Since, Time.RealNow);
    }

    private void Add(string kind, string what, double since, double until) => Notes.Add(new(since - _start, _game.Get<LevelManager>().GetLevel(), kind, what, until - since));

    /// <summary>The panel of a quest that introduces itself.</summary>
    private void WatchCard()
    {
        var isShown = _game.Get<StoryQuestsArea>().Details.Panel.IsShown();
        if (isShown == _isCardShown) return;
        _isCardShown = isShown;
        if (!isShown) Close(Card);
        else if (!HasJustTouched) Open(Card, "card");
    }

    /// <summary>Neither the view nor anything beside what is marked is his.</summary>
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
        if (maps.IsChangingMap || maps.GetActiveMap() == null || IsScene || _game.Get<IExpeditionManager>().IsChangingExpedition()) _move = null;
        else if (Vector3.Distance(before, _view) > 0.01f) _move = _move is { } move ? move with { Until = Time.RealNow } : (KindOfMove, before, Time.RealNow, Time.RealNow);
        else if (_move is { } ended)
        {
            var way = Vector3.Distance(ended.From, _view);
            if (ended.Kind.Length > 0 && way > ShortestWay && ended.Until - ended.Since > ShortestMove) Add(ended.Kind, $"{way:0} cells", ended.Since, ended.Until);
            _move = null;
        }
    }

    /// <summary>Empty: the player has moved it or asked for the way, or a window shows what it is about.</summary>
    private string KindOfMove => Time.RealNow < _askedAt + SecondsToAnswer || HasJustTouched || IsWindowOpen ? "" : Lesson != null ? "view in a lesson" : "view";

    private void WatchButtons()
    {
        foreach (var area in Scenes.All<HudAreaBaseComponent>().Where(area => area.IsShown() && area is not DockButton { IsOn: false }))
        {
            var kind = "button" + LookOf(area);
            if (_buttons.Add(area.GetType().Name + kind)) Add(kind, area.GetType().Name, Time.RealNow, Time.RealNow);
        }
    }

    private static string LookOf(HudAreaBaseComponent area) => area switch
    {
        DockButton { Look.IsLocked: true } or ClanArea { LockedArea.ActiveSelf: true } or PowerUpArea { LockedArea.ActiveSelf: true }
            or ExpeditionArea { LockedView.ActiveSelf: true } => " with a lock",
        DockButton { Look.Until: not null } => " with a clock",
        _ => "",
    };
}
