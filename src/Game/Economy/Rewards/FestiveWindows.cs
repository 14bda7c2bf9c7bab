using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>
/// Windows that celebrate what the player has reached. After a scene, a mended building or a finished quest the player has time to look at
/// that, and between two such windows they play. What waits is booked already, so nothing is lost if the game ends.
/// </summary>
public sealed class FestiveWindows : Component
{
    public const string SecondsAfterSightKey = "festive.windows.seconds.aftersight";
    public const string SecondsBetweenKey = "festive.windows.seconds.between";

    private const float SecondsAfterSight = 15;
    private const float SecondsBetween = 60;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject(Optional = true)] private readonly MapDescriptorCinematic? _titleCard = null;
    [Inject(Optional = true)] private readonly Awakening? _awakening = null;
    [Inject(Optional = true)] private readonly StoryQuestsArea? _storyQuestsArea = null;
    [Inject(Optional = true)] private readonly ICutscenePlayQueue? _cutscenePlayQueue = null;
    [Inject(Optional = true)] private readonly RestingPlayer? _restingPlayer = null;

    private readonly Queue<(BasePopupData Window, Action? OnMissed)> _waiting = [];
    private double _notBefore = double.NegativeInfinity;

    /// <summary>The player looks at something, or has just closed such a window.</summary>
    public bool AreHeld => Time.SceneNow < _notBefore || _waiting.Count > 0;

    /// <summary>Opens it at once if nothing speaks against it.</summary>
    /// <param name="window">Brings what is booked already.</param>
    /// <param name="isSight">There is something to look at first.</param>
    /// <param name="onMissed">It means nothing elsewhere. If the player sails away before it comes, this is called in its place.</param>
    public void Queue(BasePopupData window, bool isSight = false, Action? onMissed = null)
    {
        if (isSight) LetThemLook();
        if (AreHeld) _waiting.Enqueue((window, onMissed));
        else Open(window);
    }

    protected override void OnCreate()
    {
        Listen<RestorationStageCompletedSignal>(LetThemLook);
        Listen<RestorationAnimationFinishedSignal>(LetThemLook);
        Listen<DialogueFinishedSignal>(LetThemLook);
        Listen<ExpeditionChangeStartedSignal>(DropMissed);
        Listen<PopupHideEndedSignal>(signal =>
        {
            if (signal.Popup.Data.IsFestive) Hold(SecondsBetweenKey, SecondsBetween);
        });
    }

    protected override void OnUpdate()
    {
        if (_titleCard?.IsPlaying == true || _awakening?.IsPlaying == true || _cutscenePlayQueue?.IsPlaying() == true
            || _storyQuestsArea?.IsCompleteAnimationPlaying() == true) LetThemLook();
        if (_waiting.Count > 0 && Time.SceneNow >= _notBefore && _restingPlayer?.IsResting != false && !_popupManager.IsAnyPopupOpen()
            && _popupManager.IsQueueEmpty() && _cutscenePlayQueue?.IsIdle != false)
            Open(_waiting.Dequeue().Window);
    }

    private void DropMissed()
    {
        for (var left = _waiting.Count; left > 0; left--)
        {
            var next = _waiting.Dequeue();
            if (next.OnMissed is { } missed) missed();
            else _waiting.Enqueue(next);
        }
    }

    private void Open(BasePopupData window)
    {
        window.IsFestive = true;
        Hold(SecondsBetweenKey, SecondsBetween);
        _popupManager.Queue(window);
    }

    private void LetThemLook() => Hold(SecondsAfterSightKey, SecondsAfterSight);

    private void Hold(string setting, float usual) => _notBefore = Math.Max(
        _notBefore,
        Time.SceneNow + (float.TryParse(_userManager.getSettings(setting), CultureInfo.InvariantCulture, out var set) ? set : usual));
}
