/*
 * Follows badges from the counter in BadgeManager to the views that show them, and on into a
 * second run on the same device folder. A badge counts its reasons: each AddBadge gives one more,
 * each RemoveBadge takes one away, and views and BadgeSignal react when it appears or goes.
 */
using BrindleCove.Framework.Ui.Badges;
using BrindleCove.Support.Saves;

namespace BrindleCove.Framework.Tests.Core;

public sealed class BadgeManagerTests
{
    [Fact]
    public void A_badge_shows_until_every_reason_for_it_is_gone()
    {
        using var folder = new DeviceFolder();
        using (var framework = new StartedFramework(folder.Path).UntilReady())
        {
            var badges = framework.Get<BadgeManager>();
            var changes = new List<string>();
            framework.Project.Signals.Subscribe<BadgeSignal>(signal => changes.Add($"{signal.Name} {signal.State}"));
            var one = Add<Badge>();
            one.BadgeName = "gift";
            var any = Add<MultipleBadge>();
            any.BadgeNames = ["gift", "letter"];
            framework.Game.Frames(2);
            Assert.False(one.Object.ActiveSelf || any.Object.ActiveSelf);

            badges.AddBadge("gift");
            badges.AddBadge("letter");
            badges.AddBadge("gift");
            // "gift" has been added twice, so one reason is left and both views stay.
            badges.RemoveBadge("gift");
            Assert.True(one.Object.ActiveSelf && any.Object.ActiveSelf);

            badges.RemoveBadge("gift");
            // One removal more than there were additions does no harm and sends no second "gift
            // False".
            badges.RemoveBadge("gift");
            Assert.Equal((false, true), (one.Object.ActiveSelf, any.Object.ActiveSelf));

            badges.AddBadge("letter");
            // The second "letter" sends nothing, for only the first reason and the last one change
            // the state.
            Assert.Equal(["gift True", "letter True", "gift False"], changes);
        }
        using (var framework = new StartedFramework(folder.Path).UntilReady())
        {
            var badges = framework.Get<BadgeManager>();
            // "letter" was saved with two reasons. Removing one leaves one, whereas ClearBadge
            // drops whatever is left.
            badges.RemoveBadge("letter");
            Assert.True(badges.HasBadge("letter"));
            badges.ClearBadge("letter");
            Assert.False(badges.HasBadge("letter"));
        }
    }

    private static T Add<T>() where T : BadgeView
    {
        var badge = new SceneObject(typeof(T).Name).Add<T>();
        Contexts.Project.Inject(badge);
        return badge;
    }
}
