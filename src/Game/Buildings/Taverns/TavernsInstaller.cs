/*
 * Registers the tavern templates, first the general ones and then those for the map, and binds
 * what taverns need at run time: two services through BindService, and three plain objects bound
 * as single.
 */
using BrindleCove.Game.Buildings.Taverns.OnMap;
using BrindleCove.Game.Buildings.Taverns.Popup;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.Taverns;

public sealed class TavernsInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        TavernTemplates.Register();
        TavernMapTemplates.Register();
    }

    public override void InstallBindings()
    {
        BindService<TavernSlotModelFactory>();
        BindService<TavernManager>();
        Container.BindSelf<TavernGuests>().AsObject().Single();
        Container.BindSelf<TavernGifts>().AsObject().Single();
        Container.BindSelf<PotsAhead>().AsObject().Single();
    }
}
