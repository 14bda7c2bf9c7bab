using BrindleCove.Game.Features;

namespace BrindleCove.Game.Buildings.Furnaces;

public sealed class FurnacesInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        BindService<FurnaceManager>();
        BindService<FurnaceCaps>();
        Container.BindSelf<FurnacePrizes>().AsObject().Single();
        Container.BindSelfAndInterfaces<FurnaceTimers>().AsObject().Single();
        Container.BindSelf<FurnaceReminder>().AsObject().Single();
    }
}
