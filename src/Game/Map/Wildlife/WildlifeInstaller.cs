/*
 * Hooks the animals into the game: registers their templates and binds the three managers that
 * work with them as services.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Map.Wildlife;

public sealed class WildlifeInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => WildLifeTemplates.Register();

    public override void InstallBindings()
    {
        BindService<WildLifeInfoManager>();
        BindService<WildLifeTemplateManager>();
        BindService<WildLifeManager>();
    }
}
