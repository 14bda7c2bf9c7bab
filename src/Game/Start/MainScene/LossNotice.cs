using BrindleCove.Framework.Data.Saving;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Start.MainScene;

/// <summary>
/// Tells the player what was lost with a damaged file, and what wasn't, before they begin anything: later they would look for what they
/// have just done. Only a scene comes first.
/// </summary>
public sealed class LossNotice : IGreeting
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly Losses _losses = null!;

    private readonly HashSet<Loss> _shown = [];
    private bool _hasGreeted;

    public GreetingOrder Order => GreetingOrder.Loss;

    public void Greet()
    {
        _hasGreeted = true;
        foreach (var loss in Enum.GetValues<Loss>().Where(_losses.IsNoted)) Show(loss);
    }

    /// <summary>For what is found later than the player is greeted, or earlier.</summary>
    public void Tell(Loss loss)
    {
        _losses.Note(loss);
        if (_hasGreeted) Show(loss);
    }

    // Unless they have read it, the next start tells them again.
    private void Show(Loss loss)
    {
        if (!_shown.Add(loss)) return;
        _popupManager.Queue(new ConfirmationPopupData(
            "loss.title", $"loss.{loss.ToString().ToLowerInvariant()}", null, "ui.popup.generic.text.ok", () => _losses.Forget(loss))
        { QueuePriority = PopupQueueOrders.Loss, ComesByItself = true });
    }
}
