/*
 * Follows one badge by name: Refresh asks the manager, while later signals of that name bring the
 * new state along.
 */
namespace BrindleCove.Framework.Ui.Badges;

/// <inheritdoc/>
public sealed class Badge : BadgeView
{
    public string BadgeName = "";

    public string GetBadgeName() => BadgeName;

    public override void Refresh() => Object.SetActive(_badgeManager.HasBadge(BadgeName));

    protected override void OnBadgeChanged(BadgeSignal signal)
    {
        if (signal.Name == BadgeName) Object.SetActive(signal.State);
    }
}
