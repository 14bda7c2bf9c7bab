using System.Collections;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>
/// Lets in what nobody has asked for: gifts, news, invitations. Whoever arrives sees their island first, and is greeted before they begin
/// anything. Once the player has touched something, all else waits for a long rest, also of their mouse, and comes piece by piece. After a
/// day away there are two greetings; between all others lie ten minutes, also if the game is ended meanwhile. Whoever lands somewhere has a
/// quiet minute there. On the first evening something comes only when the player has just come home and not begun yet, and gifts and
/// invitations not at all: there is enough to discover, and they keep a day. When the story is told nothing comes before the cove has had
/// its peace.
/// </summary>
public sealed class UnaskedWindows : Component
{
    public const string SecondsAloneKey = "unasked.windows.seconds.alone";
    public const string SecondsBetweenKey = "unasked.windows.seconds.between";
    public const string SecondsAfterGreetingKey = "unasked.windows.seconds.aftergreeting";
    public const string SecondsOfRestKey = "unasked.windows.seconds.rest";

    /// <summary>So long a newcomer is still arriving. It is shorter than a rest, so whoever has begun something is left alone.</summary>
    public const string SecondsOfArrivalKey = "unasked.windows.seconds.arrival";
    public const string SecondsAfterVoyageKey = "unasked.windows.seconds.aftervoyage";
    private const string LastSeenKey = "Brc.LastUnaskedWindow";
    private const int MostGreetings = 2;
    private const float MostSecondsBetween = 600;

    /// <summary>A finished quest has its own moment, and so has the next one.</summary>
    private const float SecondsAfterQuest = 60;

    /// <summary>They have asked for the way, and go it.</summary>
    private const float SecondsOnTheWay = 30;
    private const float SecondsOfRest = 25;
    private const float SecondsBetweenLooks = 0.5f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ArrivalEvening _firstEvening = null!;
    [Inject] private readonly QuietMoment _quietMoment = null!;
    [Inject] private readonly RestingPlayer _restingPlayer = null!;
    [Inject] private readonly PeaceAfterStory _peaceAfterStory = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;

    private double _notBefore;

    /// <summary>After a scene of the story one may want to sit there and look.</summary>
    private bool _waitsForTouch;
    private bool _hasBegun;
    private double _cameHomeAt = double.NegativeInfinity;
    private int _greetings;

    protected override void OnCreate()
    {
        Listen<MainSceneVisibleSignal>(() =>
        {
            (_notBefore, _hasBegun) = (0, false); // the click that began the game was no work
            LeaveAlone();
            _firstEvening.NoteBegin();
            RememberLast();
            StartRoutine(Watch());
        });
        Listen<ExpeditionVisibleSignal>(() =>
        {
            _waitsForTouch = false; // that scene was on another island
            LeaveAlone();
            HoldFor(SecondsAfterVoyageKey, 60);
        });
        Listen<AnyStoryQuestFinishedSignal>(() => LeaveAloneFor(SecondsAfterQuest));
        Listen<CutscenePlayFinishedSignal>(() => _waitsForTouch = true);
        Listen<TaskHintStartedSignal>(() => LeaveAloneFor(SecondsOnTheWay));
        Listen<AnyScreenInteractionStartedSignal>(() =>
        {
            _waitsForTouch = false;
            _hasBegun |= !_titleCard.IsPlaying;
        });
        Listen<PopupHideEndedSignal>(signal =>
        {
            if (signal.Popup.Data is not { ComesUnasked: true, IsCalledIn: false })
            {
                HoldFor(SecondsOfRestKey, SecondsOfRest); // a key may have closed it
                return;
            }

            _playerPreferences.Set(LastSeenKey, Timestamp.GetServerTimeInSeconds());
            if (++_greetings < MostGreetings) HoldFor(SecondsBetweenKey, 75);
            else HoldFor(SecondsAfterGreetingKey, MostSecondsBetween);
        });
    }

    private void RememberLast()
    {
        var since = Timestamp.GetServerTimeInSeconds() - _playerPreferences.GetLong(LastSeenKey);
        if (since is < 0 or >= LiveCalendar.Day) return;
        _greetings = MostGreetings;
        HoldFor(SecondsAfterGreetingKey, MostSecondsBetween, since);
    }

    private IEnumerator Watch()
    {
        while (true)
        {
            if (_titleCard.IsPlaying) LeaveAlone();
            if (!_waitsForTouch && Time.SceneNow >= _notBefore && !IsAtWork && !(_firstEvening.IsNow && HasArrived)
                && !_peaceAfterStory.IsNow && _quietMoment.IsNow)
                _popupManager.ShowNextUnasked(withTreats: !_firstEvening.IsNow && !_peaceAfterStory.IsNear);
            yield return Wait.Seconds(SecondsBetweenLooks);
        }
    }

    /// <summary>They may think before they go on, and whoever moves their mouse looks for something.</summary>
    private bool IsAtWork => _hasBegun && !_restingPlayer.HasRestedFor(Seconds(SecondsOfRestKey, SecondsOfRest));

    private bool HasArrived => Time.SceneNow > _cameHomeAt + Seconds(SecondsOfArrivalKey, 20);

    private void LeaveAlone()
    {
        if (_mapLoadManager.IsActiveMapBase()) _cameHomeAt = Time.SceneNow;
        HoldFor(SecondsAloneKey, 4);
    }

    /// <param name="setting">Of the server.</param>
    /// <param name="usual">If it says nothing.</param>
    /// <param name="since">So many of them have passed.</param>
    private void HoldFor(string setting, float usual, long since = 0) => LeaveAloneFor(Seconds(setting, usual) - since);

    private float Seconds(string setting, float usual) => _userManager.getSettings(setting).ParseOrDefaultFloat(usual);

    private void LeaveAloneFor(float seconds) => _notBefore = Math.Max(_notBefore, Time.SceneNow + seconds);
}
