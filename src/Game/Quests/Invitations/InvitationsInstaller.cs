/*
 * Binds InvitationManager as a service, so that other classes can have it injected.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Quests.Invitations;

public sealed class InvitationsInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<InvitationManager>();
}
