using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Quests.List;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// What the player means when they touch the screen during a lesson: they look round, leave, have seen what they were shown, or try
/// something that must wait. Then they are told what comes first.
/// </summary>
public sealed class LessonTouches
{
    /// <summary>So long a touch may take to change something.</summary>
    public const float SecondsToAnswer = 0.3f;

    /// <summary>
    /// Whoever clicked to read on has noticed by then that nobody speaks any more: their clicks are meant for the island.
    /// </summary>
    public const float SecondsToStopReading = 0.6f;

    /// <summary>By then the player has seen what is marked, and may do something else first.</summary>
    public const float SecondsToFind = 1.2f;

    private const float SecondsToSee = 0.5f;

    /// <summary>Whoever moves the view so far strolls; as a share of the height of the screen.</summary>
    private const float Stroll = 0.1f;

    private const string TooTired = "tutorial.tired";

    /// <summary>What is marked mostly stands in the middle of the screen, with its price above.</summary>
    private static readonly Vector2 BelowItems = new(0, -450);
    private static readonly Vector2 AboveWords = new(0, -300);

    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly MapTouch _mapTouch = null!;
    [Inject] private readonly IQuestRequirementSearcher _questRequirementSearcher = null!;
    [Inject] private readonly LessonPointers _pointers = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly Detours _detours = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private readonly HashSet<string> _seen = [];
    private double? _heldSince;
    private Vector2 _heldAt;
    private bool _isZoom;
    private (MapItem? Item, double At) _waiting;

    /// <summary>Beside this it was said last that something else comes first.</summary>
    private Prompt? _refusedBeside;

    /// <summary>The player wants to go out of it. It may close only a part of itself for that. None: they are at home in it.</summary>
    public BasePopup? WindowToLeave { private get; set; }

    /// <summary>The player has gone out of the window in which they were shown something.</summary>
    public bool HasLeft => WindowToLeave is { } window && (!window.IsAlive() || window.IsClosing);

    /// <summary>The player has had time to look at that.</summary>
    public bool HasSeen(string words) => _seen.Contains(words);

    public void End()
    {
        _seen.Clear();
        (WindowToLeave, _heldSince, _isZoom) = (null, null, false); // nobody tells it when a finger leaves that is still down
    }

    public void OnLockedItem(LockedMapItemTouchedSignal signal) => _waiting = (signal.MapItem, Time.UnscaledNow);

    /// <summary>A finger is on the screen. The window doesn't know yet: it may close as soon as it hears of the press.</summary>
    /// <param name="shown">What the player is shown.</param>
    /// <param name="shownAt">Since when.</param>
    /// <param name="wayOut">Of the window.</param>
    public void OnHeld(Prompt? shown, double shownAt, WayOut wayOut)
    {
        _isZoom |= _inputWrapper.IsPinching();
        if (_heldSince != null) return;
        (_heldSince, _heldAt) = (Time.UnscaledNow, _inputWrapper.GetTouchPosition());
        if (HasLeft) return;
        WindowToLeave = shown is { Window: { } window, IsOnlyToSee: false } && Time.UnscaledNow - shownAt > SecondsToSee
            && (_pointers.IsOnExit(_heldAt) || (wayOut == WayOut.Any && _pointers.IsBeside(shown, _heldAt))) ? window : null;
    }

    /// <summary>
    /// The finger leaves the screen: it has opened a quest that isn't meant, or moved the view though there is a button to press.
    /// </summary>
    /// <param name="shown">What the player is shown.</param>
    /// <param name="quest">That of the lesson.</param>
    public bool IsForOtherThings(Prompt? shown, IQuestModel? quest)
    {
        if (_heldSince == null || _isZoom || shown is not { Window: null }) return false;
        if (shown.Control is not { } control) return QuestAt(_heldAt) is { } row && row.GetModel() != quest;
        return Vector2.Distance(_heldAt, _inputWrapper.GetTouchPosition()) > Stroll * Screen.Size.Y
            || (IsOnQuest(_heldAt) && control.Alive()?.Object.GetAbove<QuestAreaItem>() == null);
    }

    /// <summary>The finger has left the screen.</summary>
    /// <param name="shown">What the player was shown meanwhile.</param>
    /// <param name="shownAt">Since when.</param>
    /// <returns>What they have tried. None: they have only looked round, or left.</returns>
    public LessonTouch? Release(Prompt? shown, double shownAt)
    {
        var (heldSince, isZoom) = (_heldSince ?? Time.UnscaledNow, _isZoom);
        (_heldSince, _isZoom) = (null, false);
        if (isZoom || shown == null) return null;

        if (_mapTouch.IsPan && shown.Items.Count > 0) return null;

        if (!_mapTouch.IsPan && shown.Window != null && Leaves()) return null;
        var secondsShown = heldSince - shownAt;
        if (shown is { IsOnlyToSee: true, Words: { } words } && Time.UnscaledNow - shownAt > SecondsToSee) _seen.Add(words);
        return new(_heldAt, heldSince)
        {
            ControlOutOfTurn = shown is { Control: null } or { IsOnlyToSee: true } ? null : _pointers.ControlOutOfTurn(_heldAt),
            WaitingItem = _waiting.At > heldSince - SecondsToAnswer && secondsShown > SecondsToFind ? _waiting.Item : null,
            IsAnswered = secondsShown < SecondsToAnswer,
        };
    }

    /// <summary>Nothing has come of a touch: the player hears what comes first.</summary>
    /// <param name="touch">What they have tried.</param>
    /// <param name="shown">What they were shown, and still is.</param>
    /// <param name="reasonToLeaveRest">Said of a thing that waits for nothing but the lesson; none: the usual words.</param>
    public void Answer(LessonTouch touch, Prompt shown, string? reasonToLeaveRest)
    {
        _pointers.Beckon();
        if (touch.WaitingItem != null) _detours.End();
        if (IsOnQuest(touch.Place)) LeadToGoal(shown);
        else if (Refuse(touch, shown, reasonToLeaveRest)) _refusedBeside = shown;
    }

    /// <summary>What was said to come first is done, and the button beside which it was said may be gone.</summary>
    public void TakeRefusalBack(Prompt? shown)
    {
        if (shown != null && ReferenceEquals(_refusedBeside, shown)) _tooltip.Hide();
    }

    private bool Leaves()
    {
        // Who clicks beside a window while all else is shut has pressed the shield, and the window knows nothing of it.
        if (_pointers.IsRestShut && !_pointers.IsOnExit(_heldAt) && WindowToLeave.Alive() is { IsClosing: false } window
            && !window.PopupManager.ClickInside.IsSecondAt(_heldAt))
            window.OnOutsideClick();
        return HasLeft;
    }

    /// <summary>Whoever clicks a quest wants to know where to go.</summary>
    private static bool IsOnQuest(Vector2 place) => QuestAt(place) != null;
    private static QuestAreaItem? QuestAt(Vector2 place) => EventSystem.TopUiAt(place)?.GetAbove<QuestAreaItem>();

    private void LeadToGoal(Prompt shown)
    {
        if (shown.Items is [var marked, ..]) _goalView.MoveTo(marked);
    }

    /// <summary>False if nothing was to be had there: hand and arrow are enough.</summary>
    private bool Refuse(LessonTouch touch, Prompt shown, string? reasonToLeaveRest)
    {
        if (touch.ControlOutOfTurn.Alive() is { } button)
            _tooltip.ShowAt(button.Rect(), _localizationManager.GetLocalizedString(ITutorialManager.ThisFirst));
        else if (touch.WaitingItem is not { } item) return false;
        else if (!item.IsAlive() || !_questRequirementSearcher.TrySayWhatLacks(item.Definition))
            _tooltip.AnimateShow(reasonToLeaveRest ?? TooTired, shown.Words == null ? BelowItems : AboveWords);
        return true;
    }
}

/// <summary>Something that the player has tried beside what they were shown, or at it.</summary>
/// <param name="Place">On the screen.</param>
/// <param name="Since">When their finger came down.</param>
public sealed record LessonTouch(Vector2 Place, double Since)
{
    /// <summary>A button that isn't meant now.</summary>
    public Component? ControlOutOfTurn { get; init; }

    /// <summary>A thing of the map that can't be touched yet. None: they have touched no such thing.</summary>
    public MapItem? WaitingItem { get; init; }

    /// <summary>It did what was asked before, if only with the end of a long drag.</summary>
    public bool IsAnswered { get; init; }
}
