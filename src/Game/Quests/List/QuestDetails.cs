using System.Collections;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Quests.Detail;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.List;

/// <summary>Opens and closes the one panel of a list.</summary>
public sealed class QuestDetails : Component
{
    /// <summary>Until the eye has found it.</summary>
    private const float SecondsToNotice = 4;
    private const float LettersPerSecond = 16;

    /// <summary>Longer, if something could be put in right there.</summary>
    private const float SecondsToBuild = 8;
    private const float SecondsBetweenLooks = 0.25f;

    /// <summary>So long after the panel somebody may still reach for it.</summary>
    private const float ReachSeconds = 3;

    /// <summary>The seal of a finished quest tempts to be pressed.</summary>
    private const float SecondsForLateClick = 1;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly InputWrapper _inputWrapper = null!;
    [Inject] private readonly GroundInteractionHandler _groundInteractionHandler = null!;
    [Inject] private readonly HudRoom _hudRoom = null!;

    private QuestAreaItem? _row;
    private Routine? _closing;

    public StoryQuestDetailUI Panel { get; set; } = null!; // these three are set by the template

    /// <summary>Lies where the panel was. Whoever reaches for it when it has just gone gets it back, and touches nothing behind it.</summary>
    public Button Trace { get; set; } = null!;
    public QuestRows Rows { get; set; } = null!;

    /// <summary>It is on its way, or shows a finished quest.</summary>
    public bool IsDetailShowAnimationPlaying { get; set; }

    /// <summary>The player wants to see it.</summary>
    public void Show(IQuestModel quest)
    {
        _soundManager.PlaySoundIfExists("questOpen");
        if (Open(quest, row => _signalBus.Fire(new StoryQuestDetailShowEndedSignal(quest, row, Panel))) is { } row)
        {
            _groundInteractionHandler.WalkLockBin.Add(nameof(QuestDetails)); // the tap that closes the panel is no order
            _signalBus.Fire(new StoryQuestDetailShowStartedSignal(quest, row, Panel));
        }
    }

    /// <summary>It shows itself, and goes when it could be read. It stays as long as the player moves his pointer, or rests it there.</summary>
    public void ShowForAMoment(IQuestModel quest)
    {
        if (Rows.Find(quest.GetQuestInfo().QuestId) is { } row) Rows.BringIntoView(row);
        Open(quest, _ => _closing = StartRoutine(CloseAfterAMoment()));
    }

    public void Hide()
    {
        if (Panel.IsShown()) _soundManager.PlaySoundIfExists("questClose");
        StopClosing();
        HideThen(null);
    }

    /// <summary>Without a sound.</summary>
    public void HideThen(Action? onHidden)
    {
        IsDetailShowAnimationPlaying = false;
        _groundInteractionHandler.WalkLockBin.Remove(nameof(QuestDetails));
        Panel.Hide(onHidden);
    }

    /// <summary>It has shown a finished quest, so nobody gets it back.</summary>
    public void HideFinished(Action onHidden)
    {
        StopClosing();
        LeaveTrace(null);
        _closing = StartRoutine(RemoveTrace(SecondsForLateClick));
        HideThen(onHidden);
    }

    public void StopClosing()
    {
        _closing?.Stop();
        _closing = null;
        Trace.Object.SetActive(false);
    }

    /// <summary>A touch beside the panel and its row closes it.</summary>
    public void OnScreenInteraction(ScreenInteractionSignal signal)
    {
        if (IsDetailShowAnimationPlaying || !Panel.IsShown()) return;
        if (!IsOver(Panel, signal.TouchedPos) && !IsOver(_row, signal.TouchedPos)) Hide();
    }

    private bool IsOver(Component? whole, Vector2 position)
    {
        for (var part = _inputWrapper.GetUIObjectForScreenPos(position.X, position.Y)?.Transform; part != null; part = part.Parent)
            if (part == whole?.Transform) return true;
        return false;
    }

    private QuestAreaItem? Open(IQuestModel quest, Action<QuestAreaItem> onOpened)
    {
        if (Rows.Find(quest.GetQuestInfo().QuestId) is not { } row) return null;
        StopClosing();
        (_row, IsDetailShowAnimationPlaying) = (row, true);
        Panel.Show(quest, row, isCompletedQuest: false, () =>
        {
            IsDetailShowAnimationPlaying = false;
            onOpened(row);
        });
        return row;
    }

    protected override void OnStart() => _hudRoom.AddPanel(Panel.Rect());

    private IEnumerator CloseAfterAMoment()
    {
        var pointer = Input.MousePosition; // it may lie there by chance
        yield return Wait.Seconds(SecondsToNotice + (Panel.CountLetters() / LettersPerSecond));
        if (Panel.CanBuild) yield return Wait.Seconds(SecondsToBuild);
        while (true)
        {
            var before = Input.MousePosition;
            yield return Wait.Seconds(SecondsBetweenLooks);
            var isOnItsWay = before != Input.MousePosition;
            if (!isOnItsWay && (pointer == before || !IsOver(Panel, before))) break;
        }

        if (Panel.GetShownQuest() is { } quest) LeaveTrace(() => ShowForAMoment(quest));
        HideThen(null);
        yield return RemoveTrace(ReachSeconds);
    }

    private void LeaveTrace(Action? onClick)
    {
        Trace.Transform.LocalPosition = Panel.Transform.LocalPosition;
        Trace.Rect().SetSize(Panel.Rect().Rect.Size);
        Trace.Clicked.RemoveAll();
        if (onClick != null) Trace.Clicked.Add(onClick);
        Trace.Object.SetActive(true);
    }

    private IEnumerator RemoveTrace(float seconds)
    {
        yield return Wait.Seconds(seconds);
        StopClosing();
    }
}
