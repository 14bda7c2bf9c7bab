/*
 * Binds the three cascade services and registers the milestone templates.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Live.Cascades.Progress;

namespace BrindleCove.Game.Live.Cascades;

public sealed class CascadesInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => MilestoneTemplates.Register();

    public override void InstallBindings()
    {
        BindService<CascadeInfoManager>();
        // Works by listening alone: unbound, it would leave spent progress tokens in the
        // inventory.
        BindService<CascadeInventoryResetter>();
        BindService<CascadeManager>();
    }
}
