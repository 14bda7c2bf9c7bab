using BrindleCove.Framework.Core.Device;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Hud;

/// <summary>
/// Buttons are in sight a little longer than they can be used: the view is on its way, a quest celebrates, a scene is about to begin. What
/// the player clicks meanwhile opens as soon as it can, or they would have to click twice. If a scene begins, that is after the scene.
/// </summary>
public sealed class LateClick : Component, ILateClicks
{
    private const float LongestWaitSeconds = 5;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;

    private VelButton? _button;
    private double _forgetAt;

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

    protected override void OnUpdate()
    {
        if (_button == null) return;
        if (_cutscenePlayQueue.IsPlaying() || _cutscenePlayQueue.IsWaitingPlaying()) _forgetAt = Time.SceneNow + LongestWaitSeconds;
        if (_cutscenePlayQueue.IsPlaying()) return; // they click through what is said
        if (HasTurnedElsewhere() || !_button.IsAlive()) _button = null;
        else if (_button.CanInteract && IsAreaShown(_button)) Click(_button);
    }

    private bool HasTurnedElsewhere() => Time.SceneNow > _forgetAt || _popupManager.IsAnyPopupOpen() || InputHelper.NewTouch != null;

    private void Click(VelButton button)
    {
        _button = null;
        if (button.Object.ActiveInHierarchy) button.Clicked.Invoke();
    }

    /// <summary>It comes back a moment after a scene.</summary>
    private static bool IsAreaShown(VelButton button) => button.Object.GetAbove<HudAreaBaseComponent>()?.IsShown() != false;
}
