/*
 * Checks that each invitation has either a wish or a task, and that a task can be done in one deed
 * and at any time.
 */
using BrindleCove.Game.Quests.Invitations;

namespace BrindleCove.ContentTools.Checks.Story;

/// <summary>Every invitation has its turn, and makes way for the next one.</summary>
public sealed class InvitationRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) =>
        from invitation in content.Table<InvitationCollection>().Invitations
        from fault in FaultsOf(invitation)
        select Mistake.InTable<InvitationCollection>($"TranslationKey {invitation.TranslationKey}", fault);

    private static IEnumerable<string> FaultsOf(Invitation invitation)
    {
        // True when both are missing or both are there. WishId 0 without a Task fails, and so does
        // WishId 4 with one.
        if ((invitation.WishId == 0) == (invitation.Task == null)) yield return "it needs a \"WishId\" or a \"Task\", and not both.";
        // The remaining checks concern tasks only.
        if (invitation.Task is not { } task) yield break;
        if (task.Target > 1) yield return "one deed ends it, so its \"Target\" must be 1.";
        // A type that can't be read gives no mistake here.
        if (TaskParameters.TryRead(task.Type, out var type) && (TaskParameters.IsDoneForGood(type) || TaskParameters.Clears(type)))
            yield return $"{type} may be done for good one day, and then it would stay for ever.";
    }
}
