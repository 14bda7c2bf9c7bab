using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>
/// How long a lesson tries, and how long it stays away. Whoever leaves it on the first island sees it again when they hesitate, elsewhere
/// not before its next quest. And if they get nowhere with it, it is the lesson that gives up, not they.
/// </summary>
public sealed class LessonPatience
{
    /// <summary>So long there may be nothing to do, while one thing leads to the next.</summary>
    private const float LongestPause = 3;

    /// <summary>Whoever has touched the screen so often without getting on needs no lesson but their freedom.</summary>
    private const int MostTouches = 30;

    /// <summary>The same if they do all that they are told, and their quest doesn't get on.</summary>
    private const int MostVainTouches = 45;

    /// <summary>So often it may end with nothing left to do before its quest is done. Then the player goes on alone.</summary>
    private const int MostVainRuns = 3;

    [Inject] private readonly RestingPlayer _restingPlayer = null!;

    private (int Quest, int Progress) _reached;
    private int _touches;
    private int _vainTouches;
    private int _vainRuns;
    private double _lastDeed;
    private double? _quietSince;
    private double _askedAt;
    private bool _isGivenUp;
    private MapItem? _helpedWith;

    /// <summary>It leads nowhere, or the player goes on without it. Its next quest may be about something else.</summary>
    public bool HasGivenUp(int quest) => _isGivenUp && quest == _reached.Quest;

    /// <summary>The player has touched the screen too often without getting on.</summary>
    public bool IsExhausted => _touches > MostTouches || _vainTouches > MostVainTouches;

    /// <summary>There has been nothing to do for so long that nothing more will come.</summary>
    public bool HasWaitedInVain => Time.UnscaledNow - _lastDeed > LongestPause;

    /// <summary>The player has closed the window of this lesson, and hasn't been seen to hesitate since.</summary>
    public bool IsLeftAlone { get; private set; }

    /// <summary>The player doesn't seem to know what comes next.</summary>
    /// <param name="isLeftToFind">They like to find such things by themselves.</param>
    public bool IsHelpDue(bool isLeftToFind) =>
        isLeftToFind ? _restingPlayer.HasLongRested && _restingPlayer.SeeksInVain(since: 0) : _restingPlayer.Hesitates;

    /// <summary>Since it began it has led the player to something else.</summary>
    public bool HasHelpedWithAnother(MapItem next) => _helpedWith != null && _helpedWith != next;

    public void Begin() => (_lastDeed, _touches, _vainTouches, _helpedWith) = (Time.UnscaledNow, 0, 0, null);

    /// <summary>It leads the player there.</summary>
    public void NoteHelp(MapItem item) => _helpedWith = item;

    /// <summary>There is something to do, or somebody is at it.</summary>
    public void NoteDeed() => _lastDeed = Time.UnscaledNow;

    /// <summary>How far the quest is: if it has got on, no touch was in vain.</summary>
    public void NoteProgress(int quest, int progress)
    {
        if (quest != _reached.Quest) (_isGivenUp, _vainRuns) = (false, 0);
        if ((quest, progress) != _reached) (_reached, _vainTouches) = ((quest, progress), 0);
    }

    public void NoteTouch()
    {
        _touches++;
        _vainTouches++;
    }

    /// <summary>Something new is marked.</summary>
    public void NoteStep() => _touches = 0;

    /// <summary>The player has done something else, and meant to.</summary>
    public void ForgiveTouches() => (_touches, _vainTouches) = (0, 0);

    public void GiveUp() => _isGivenUp = true;

    /// <summary>It has ended with nothing left to do, and its quest isn't done.</summary>
    public void NoteVainRun() => _isGivenUp |= ++_vainRuns >= MostVainRuns;

    public void LeaveAlone() => IsLeftAlone = true;

    /// <summary>Whoever hesitates is left alone no more. To be called again and again.</summary>
    public void NoteHesitation() => IsLeftAlone &= !_restingPlayer.Hesitates;

    /// <summary>Whether the player has done nothing for so long while nothing went on. To be asked again and again.</summary>
    public bool HasBeenQuiet(bool isNothingGoingOn, float seconds)
    {
        var now = Time.UnscaledNow;
        if (now - _askedAt > 2 * TutorialManager.SecondsBetweenLooks) _quietSince = null; // another lesson or a scene was on
        _askedAt = now;
        _quietSince = isNothingGoingOn && _restingPlayer.IsResting ? _quietSince ?? now : null;
        return now - _quietSince > seconds;
    }
}
