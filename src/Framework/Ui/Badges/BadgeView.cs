/*
 * Ties the visibility of an object to badges: OnStart has the subclass read the present state,
 * then passes it each BadgeSignal.
 */
namespace BrindleCove.Framework.Ui.Badges;

/// <summary>Shows its object while one of some badges is set.</summary>
public abstract class BadgeView : Component
{
    [Inject] private protected BadgeManager _badgeManager = null!;

    public abstract void Refresh();

    protected abstract void OnBadgeChanged(BadgeSignal signal);

    protected override void OnStart()
    {
        if (!_badgeManager.IsReady())
        {
            App.Log(LogKind.Warning, "Badge manager not ready! MainScene shoudnt be start before BadgeManager ready.");
            Object.SetActive(false);
            return;
        }
        // Signals tell only of changes, so badges that are already set have to be read here.
        Refresh();
        Listen<BadgeSignal>(OnBadgeChanged);
    }
}
