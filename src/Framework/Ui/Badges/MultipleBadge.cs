/*
 * Shows its object while at least one listed badge is set; an empty list hides it.
 */
namespace BrindleCove.Framework.Ui.Badges;

/// <inheritdoc/>
public sealed class MultipleBadge : BadgeView
{
    public List<string> BadgeNames = [];

    public override void Refresh() => Object.SetActive(BadgeNames.Exists(_badgeManager.HasBadge));

    /// <summary>
    /// When one badge goes another may remain, so the signal's own state isn't enough.
    /// </summary>
    protected override void OnBadgeChanged(BadgeSignal signal) => Refresh();
}
