/*
 * Registers the templates of ports, then binds MainCargoPortManager as a service and CargoDrawing
 * and CargoGoods as single objects, because the manager has both of them injected.
 */
using BrindleCove.Game.Buildings.CargoPort.OnMap;
using BrindleCove.Game.Buildings.CargoPort.Popup;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.CargoPort;

public sealed class CargoPortInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        CargoPortTemplates.Register();
        CargoPortMapTemplates.Register();
    }

    public override void InstallBindings()
    {
        BindService<MainCargoPortManager>();
        Container.BindSelf<CargoDrawing>().AsObject().Single();
        Container.BindSelf<CargoGoods>().AsObject().Single();
    }
}
