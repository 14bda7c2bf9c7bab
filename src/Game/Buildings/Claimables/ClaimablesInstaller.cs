/*
 * Hooks claimable buildings into the game by registering their templates and binding the service
 * that keeps their state.
 */
using BrindleCove.Game.Buildings.Claimables.OnMap;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.Claimables;

public sealed class ClaimablesInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => ClaimableTemplates.Register();
    public override void InstallBindings() => BindService<MainClaimableManager>();
}
