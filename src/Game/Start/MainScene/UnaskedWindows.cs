using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.TitleCards;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>
/// Lets in what nobody has asked for: gifts, news, invitations. Whoever arrives sees his island first, and has it for himself for a
/// while. Then they come one by one, whenever he rests; but nobody is greeted by more than two of them, and the others wait until he
/// has played for some minutes.
/// </summary>
public sealed class UnaskedWindows : Component
{
    public const string SecondsAloneKey = "unasked.windows.seconds.alone";
    public const string SecondsBetweenKey = "unasked.windows.seconds.between";
    public const string SecondsAfterGreetingKey = "unasked.windows.seconds.aftergreeting";
    private const int MostGreetings = 2;

    /// <summary>A finished quest has its own moment, and so has the next one.</summary>
    private const float SecondsAfterQuest = 60;
    private const float SecondsBetweenLooks = 0.5f;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly QuietMoment _quietMoment = null!;
    [Inject] private readonly MapDescriptorCinematic _titleCard = null!;

    private double _notBefore;
    private int _greetings;

    protected override void OnCreate()
    {
        Listen<MainSceneVisibleSignal>(() =>
        {
            LeaveAlone();
            StartRoutine(Watch());
        });
        Listen<ExpeditionVisibleSignal>(LeaveAlone);
        Listen<StoryQuestFinishedSignal>(() => _notBefore = Math.Max(_notBefore, Time.SceneNow + SecondsAfterQuest));
        Listen<PopupHideEndedSignal>(signal =>
        {
            if (!signal.Popup.Data.ComesUnasked) return;
            if (++_greetings == MostGreetings) HoldFor(SecondsAfterGreetingKey, 300);
            else HoldFor(SecondsBetweenKey, 75);
        });
    }

    private IEnumerator Watch()
    {
        while (true)
        {
            if (_titleCard.IsPlaying) LeaveAlone();
            if (Time.SceneNow >= _notBefore && _quietMoment.IsNow) _popupManager.ShowNextUnasked();
            yield return Wait.Seconds(SecondsBetweenLooks);
        }
    }

    private void LeaveAlone() => HoldFor(SecondsAloneKey, 12);

    /// <param name="setting">Of the server.</param>
    /// <param name="usual">If it says nothing.</param>
    private void HoldFor(string setting, float usual)
    {
        var seconds = float.TryParse(_userManager.getSettings(setting), CultureInfo.InvariantCulture, out var set) ? set : usual;
        _notBefore = Math.Max(_notBefore, Time.SceneNow + seconds);
    }
}
