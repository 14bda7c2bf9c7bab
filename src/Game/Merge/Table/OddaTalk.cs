using System.Collections;
using BrindleCove.Calendar;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Merge.Content;
using BrindleCove.Game.Merge.Events;
using BrindleCove.MergeGame.Board;

namespace BrindleCove.Game.Merge.Table;

/// <summary>
/// What Odda says while nothing is chosen: first how last week ended and what becomes of the things of this one, then what her trunk costs
/// while the gauge is news, and once it is shut what can be done until it opens.
/// </summary>
public sealed class OddaTalk : Component
{
    private const float ShortHeight = 104;
    private const float LongHeight = 138;
    private const float ReadingSeconds = 8;
    private const int AnswerSeconds = 4;

    private static readonly Wait Second = Wait.Seconds(1);

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly MergeEnergyManager _mergeEnergyManager = null!;
    [Inject] private readonly MergeEventManager _mergeEventManager = null!;
    [Inject] private readonly MergeInfoManager _mergeInfoManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TableMemory _tableMemory = null!;
    [Inject] private readonly TransitionUI _transitionUI = null!;

    private RectTransform _bubble = null!; // both are set by Build
    private Label _words = null!;

    // So long it takes to read each of them, in one go or between other things. Whoever has had that time knows it.
    private float _secondsToFarewell = ReadingSeconds;
    private float _secondsToInvite = ReadingSeconds;

    public GreaseGauge Gauge { get; set; } = null!; // set by the scene

    /// <summary>The player has knocked: she says it once more, and then goes on with what they haven't read to the end.</summary>
    public void Repeat()
    {
        StopAllRoutines();
        StartRoutine(Answer());
        _bubble.Punch(new(0.12f, 0.12f, 0), 0.4f, 3);
    }

    internal void Build(Builder b)
    {
        _bubble = b.Bubble(this, 394, ShortHeight, 0.5f).Put(1706, 182);
        _words = b.Label(_bubble, TextStyle.Body.Sized(28), "", 330, ShortHeight - 20).At(Align.MiddleCenter, 0, 4);
    }

    protected override void OnEnable() => StartRoutine(Talk());

    private IEnumerator Answer()
    {
        for (var second = 0; second < AnswerSeconds; second++)
        {
            Refresh();
            yield return Second;
        }

        yield return Talk();
    }

    private IEnumerator Talk()
    {
        if (_tableMemory.Farewell is { } farewell)
        {
            Say(farewell, isLong: true);
            for (; _secondsToFarewell > 0; _secondsToFarewell -= IsSeen ? 1 : 0) yield return Second;
            _tableMemory.ForgetFarewell();
        }

        if (_tableMemory.HasHadLesson && HasTimeToInvite)
        {
            Say(TellWhatBecomesOfThings(), isLong: true);
            for (; HasTimeToInvite; _secondsToInvite -= IsSeen ? 1 : 0) yield return Second;
        }

        while (true)
        {
            Refresh();
            yield return Second;
        }
    }

    /// <summary>Nobody reads behind a window, or while the fog of the way still lies before the room.</summary>
    private bool IsSeen => !_popupManager.IsAnyPopupOpen() && !_transitionUI.IsClosed;

    private bool IsLastDay => _mergeEventManager.SecondsLeft < LiveCalendar.Day;

    /// <summary>A shut trunk asks for other words, but nobody shall be surprised by an empty table.</summary>
    private bool HasTimeToInvite => _secondsToInvite > 0 && (IsLastDay || _mergeEnergyManager.Energy > 0);

    private string TellWhatBecomesOfThings() => IsLastDay
        ? _localizationManager.GetLocalizedString(
            "merge.week.last", "duration", LocalizedTimeHelper.DescribeWait(_mergeEventManager.SecondsLeft, _localizationManager))
        : _localizationManager.GetLocalizedString("merge.week.harvest");

    private void Refresh()
    {
        var isShut = _mergeEnergyManager.Energy == 0;
        Say(isShut
            ? _localizationManager.GetLocalizedString("merge.trunk.shut") + "\n" + _localizationManager.GetLocalizedString(FindAdvice())
            : _localizationManager.GetLocalizedString(Gauge.IsNews ? "merge.trunk.price" : "merge_tile_placeholder"),
            isLong: isShut || Gauge.IsNews);
    }

    private void Say(string words, bool isLong)
    {
        var height = isLong ? LongHeight : ShortHeight;
        if (_bubble.Rect.Height != height)
        {
            _bubble.Sized(_bubble.Rect.Width, height);
            _words.Sized(_words.Rect().Rect.Width, height - 20);
        }

        _words.Text = words;
    }

    private string FindAdvice()
    {
        var things = TileMap.Instance.GetBoardValuesList().Select(cell => cell.Item).Where(thing => thing.SaveData != null).ToList();
        if (things.Exists(thing => thing.SaveData is { State: TileElementState.None } tile && IsSnack(tile)))
            return "merge.trunk.shut.snack";
        return things.Exists(thing => thing.TileBehaviour.CanMove() && things.Exists(other => AreTwins(thing, other)))
            ? "merge.trunk.shut.pair"
            : "merge.trunk.shut.leave";
    }

    /// <summary>Baskets would also take what is no twin of theirs.</summary>
    private static bool AreTwins(TileElement pushed, TileElement other) =>
        other.SaveData!.DefinitionId == pushed.SaveData!.DefinitionId && other.TileBehaviour.CanMerge(pushed);

    private bool IsSnack(TileElementSave tile) =>
        _mergeInfoManager.MergeConsumableInfoDictionary.GetValueOrDefault(tile.DefinitionId)
            ?.Reward is { Type: ExchangeType.Score, SubType: ScoreType.MergeEnergy };
}
