/*
 * Registers the rest window's template and binds its helpers as single instances; TiredPlayer
 * needs that to remember when it last advised.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Economy.Energy.Rest;

public sealed class RestInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => RestTemplates.Register();

    public override void InstallBindings()
    {
        Container.BindSelf<RestWays>().AsObject().Single();
        Container.BindSelf<PartyBreak>().AsObject().Single();
        Container.BindSelf<TiredPlayer>().AsObject().Single();
    }
}
