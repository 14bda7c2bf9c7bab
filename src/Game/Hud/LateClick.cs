using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Hud;

/// <summary>
/// Buttons are in sight a little longer than they can be used: the view is on its way, a quest celebrates, a scene is about to begin. What
/// the player clicks meanwhile opens as soon as it can, or they would have to click twice. If a scene begins, that is after the scene. So
/// it is for a hand that was on its way to a button when the scene took that away.
/// </summary>
public sealed class LateClick : Component, ILateClicks
{
    private const float LongestWaitSeconds = 5;
    private const float SecondsToNotice = 0.5f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;

    /// <summary>Those that stood there when the last scene began.</summary>
    private readonly List<(VelButton Button, Rect Place)> _taken = [];
    private VelButton? _button;
    private double _forgetAt;
    private double _noticedAt = double.NegativeInfinity;

    /// <summary>
    /// Only the last one counts. A lesson means it when it takes a button away, and says so; quests answer by themselves.
    /// </summary>
    public void Keep(VelButton button)
    {
        var isLesson = _tutorialManager.IsAnyTutorialActive();
        (_button, _forgetAt) = (isLesson ? null : button, Time.SceneNow + LongestWaitSeconds);
        if (isLesson && button.Object.GetAbove<HudAreaBaseComponent>() is { HudAreaType: not HudAreaType.StoryQuest } area)
            Object.Get<AreaRemark>()?.SayWhyShut(area);
    }

    /// <summary>A button stood there when a scene began, and nobody has noticed yet that it has gone.</summary>
    public bool IsForButton(Vector2 place) => FindTaken(place) != null;

    protected override void OnCreate() => Listen<CutsceneQueuePlayStartedSignal>(NoteTaken);

    protected override void OnUpdate()
    {
        KeepClickOnTaken();
        if (_button == null) return;
        if (_cutscenePlayQueue.IsPlaying() || _cutscenePlayQueue.IsWaitingPlaying()) _forgetAt = Time.SceneNow + LongestWaitSeconds;
        if (_cutscenePlayQueue.IsPlaying()) return; // they click through what is said
        if (HasTurnedElsewhere() || !_button.IsAlive()) _button = null;
        else if (_button.CanInteract && IsAreaShown(_button)) Click(_button);
    }

    private void NoteTaken()
    {
        List<VelButton> buttons = [];
        Object.GetAll(buttons, below: true);
        _taken.Clear();
        _taken.AddRange(buttons.Select(button => (Button: button, Place: UIUtils.GetWorldRect(button.RectTransform)))
            .Where(seen => seen.Button.Interactable && EventSystem.TopUiAt(seen.Place.Center)?.GetAbove<VelButton>() == seen.Button));
        _noticedAt = Time.SceneNow + SecondsToNotice;
    }

    private void KeepClickOnTaken()
    {
        if (Input.TouchCount == 0 || Input.GetTouch(0) is not { Phase: TouchPhase.Ended, Position: var place }) return;
        // Where a window has just closed, something still catches the second click
        if (FindTaken(place) is { } button && EventSystem.TopUiAt(place) == null) Keep(button);
    }

    private VelButton? FindTaken(Vector2 place) =>
        Time.SceneNow < _noticedAt ? _taken.Find(taken => taken.Place.Contains(place)).Button : null;

    private bool HasTurnedElsewhere() => Time.SceneNow > _forgetAt || _popupManager.IsAnyPopupOpen() || InputHelper.NewTouch != null;

    private void Click(VelButton button)
    {
        _button = null;
        if (button.Object.ActiveInHierarchy) button.Clicked.Invoke();
    }

    /// <summary>It comes back a moment after a scene.</summary>
    private static bool IsAreaShown(VelButton button) => button.Object.GetAbove<HudAreaBaseComponent>()?.IsShown() != false;
}
