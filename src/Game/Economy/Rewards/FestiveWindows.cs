using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Economy.Rewards;

/// <summary>
/// Windows that celebrate what the player has reached. After a scene, a mended building or a finished quest the player has time to look at
/// that, and between two such windows they play: a while after a new level, ten minutes between all others. They also play first
/// wherever they land. What waits is booked already, so nothing is lost if the game ends.
/// </summary>
public sealed class FestiveWindows : Component
{
    public const string SecondsAfterSightKey = "festive.windows.seconds.aftersight";
    public const string SecondsBetweenKey = "festive.windows.seconds.between";
    public const string SecondsBetweenGiftsKey = "festive.windows.seconds.betweengifts";

    private const float SecondsAfterSight = 15;
    private const float SecondsBetween = 60;
    private const float SecondsBetweenGifts = 600;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject(Optional = true)] private readonly MapDescriptorCinematic? _titleCard = null;
    [Inject(Optional = true)] private readonly Awakening? _awakening = null;
    [Inject(Optional = true)] private readonly QuestLists? _questLists = null;
    [Inject(Optional = true)] private readonly ICutscenePlayQueue? _cutscenePlayQueue = null;
    [Inject(Optional = true)] private readonly RestingPlayer? _restingPlayer = null;
    [Inject(Optional = true)] private readonly IMergeLaunchManager? _mergeTable = null;

    private readonly Queue<(BasePopupData Window, Action? OnMissed, Func<bool>? IsNeedless)> _waiting = [];
    private bool _isIslandNew;
    private double _looksUntil = double.NegativeInfinity;
    private double _playsUntil = double.NegativeInfinity;
    private double _noGiftBefore = double.NegativeInfinity;

    /// <summary>The player looks at something, has just had such a window, has just landed, or sits at the merge table.</summary>
    public bool AreHeld => Time.SceneNow < _looksUntil || Time.SceneNow < _playsUntil || _mergeTable is { IsAway: true };

    /// <summary>The name of the island covers all else.</summary>
    public bool IsTitleShown => _titleCard?.IsPlaying == true;

    /// <summary>The next one would have to wait long for its turn.</summary>
    public bool HadOneLately => Time.SceneNow < _noGiftBefore || _waiting.Count > 0;

    /// <summary>A new level. It comes at once, for it stands in nobody's way.</summary>
    public void OpenLevel(LevelUpPopupData window) => Show(window);

    /// <summary>The player may be putting something in there. A window would close the quest's panel below their click.</summary>
    private bool IsQuestOpen => _questLists?.Open != null;

    /// <summary>Opens it at once if nothing speaks against it.</summary>
    /// <param name="window">Brings what is booked already.</param>
    /// <param name="onMissed">It means nothing elsewhere. If the player sails away before it comes, this is called in its place.</param>
    /// <param name="isNeedless">
    /// Asked when its turn has come. True: the player does already what it would say. Then, too, <paramref name="onMissed"/> is called.
    /// </param>
    public void Queue(BasePopupData window, Action? onMissed = null, Func<bool>? isNeedless = null)
    {
        if (AreHeld || HadOneLately || IsQuestOpen) _waiting.Enqueue((window, onMissed, isNeedless));
        else Open(window, onMissed, isNeedless);
    }

    protected override void OnCreate()
    {
        Listen<RestorationStageCompletedSignal>(LetThemLook);
        Listen<RestorationAnimationFinishedSignal>(LetThemLook);
        Listen<DialogueFinishedSignal>(LetThemLook);
        Listen<ExpeditionChangeStartedSignal>(DropMissed);
        Listen<ExpeditionVisibleSignal>(LetThemPlay);
        Listen<PopupHideEndedSignal>(signal =>
        {
            if (!signal.Popup.Data.IsFestive) return;
            LetThemPlay();
            HoldGifts();
        });
    }

    protected override void OnUpdate()
    {
        if (IsTitleShown || _awakening?.IsPlaying == true || _cutscenePlayQueue?.IsPlaying() == true
            || _questLists?.IsCelebrating == true) LetThemLook();
        _isIslandNew = _titleCard?.IsNamingNewIsland == true || (_isIslandNew && _cutscenePlayQueue?.IsIdle == false);
        if (_isIslandNew) LetThemPlay();
        if (_waiting.Count > 0 && !AreHeld && Time.SceneNow >= _noGiftBefore && _restingPlayer?.IsResting != false
            && !IsQuestOpen && !_popupManager.IsAnyPopupOpen() && _popupManager.IsQueueEmpty() && _cutscenePlayQueue?.IsIdle != false)
        {
            var (window, onMissed, isNeedless) = _waiting.Dequeue();
            Open(window, onMissed, isNeedless);
        }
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

    private void Open(BasePopupData window, Action? onMissed, Func<bool>? isNeedless)
    {
        if (isNeedless?.Invoke() == true)
        {
            onMissed?.Invoke();
            return;
        }

        HoldGifts();
        Show(window);
    }

    private void Show(BasePopupData window)
    {
        window.IsFestive = true;
        LetThemPlay();
        _popupManager.Queue(window);
    }

    private void LetThemLook() => _looksUntil = Math.Max(_looksUntil, After(SecondsAfterSightKey, SecondsAfterSight));
    private void LetThemPlay() => _playsUntil = Math.Max(_playsUntil, After(SecondsBetweenKey, SecondsBetween));
    private void HoldGifts() => _noGiftBefore = After(SecondsBetweenGiftsKey, SecondsBetweenGifts);

    private double After(string setting, float usual) =>
        Time.SceneNow + _userManager.getSettings(setting).ParseOrDefaultFloat(usual);
}
