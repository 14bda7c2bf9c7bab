using System.Collections;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Game.Company.Clans.Popup.Notices;

/// <summary>
/// Covers what the player does until the clan service has answered: at once nothing can be pressed, and if it takes long, an hourglass
/// says so.
/// </summary>
public sealed class ClanWait : Component
{
    private const float SecondsUnseen = 0.3f;
    private const float LongestSeconds = 40;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ClanErrorHandler _clanErrorHandler = null!;

    private CanvasGroup? _covered;
    private Routine? _routine;

    /// <returns>To be told when it comes.</returns>
    public AwaitedAnswer Begin()
    {
        End();
        _covered = _popupManager.Uppermost.Alive()?.Object.Get<CanvasGroup>();
        _covered?.Interactable = false;
        var answer = new AwaitedAnswer(this, _clanErrorHandler);
        _routine = StartRoutine(Wait(answer));
        return answer;
    }

    internal void End()
    {
        _routine?.Stop();
        _routine = null;
        _covered.Alive()?.Interactable = true;
        _covered = null;
        if (_popupManager.GetActivePopup<ClanLoadPopup>() is { } popup) _popupManager.Hide(popup);
    }

    private IEnumerator Wait(AwaitedAnswer answer)
    {
        yield return Engine.Waiting.Wait.RealSeconds(SecondsUnseen);
        _popupManager.Show<ClanLoadPopup>();

        // Nobody can close it, and on a bad line a question is repeated for minutes.
        yield return Engine.Waiting.Wait.RealSeconds(LongestSeconds);
        answer.IsGivenUp = true;
        _routine = null;
        End();
        _clanErrorHandler.Handle(new TimeoutException());
    }
}

/// <summary>An hourglass. It goes by itself.</summary>
public sealed class ClanLoadPopup : BrcBasePopup
{
    public override bool PlayOpenCloseSound => false;

    public override void OnEscapePressed() { }
}
