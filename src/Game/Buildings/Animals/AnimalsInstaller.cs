/*
 * Registers the templates of the animal houses and their popup, and binds the services that run
 * them as single instances.
 */
using BrindleCove.Game.Buildings.Animals.Popup;
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Buildings.Animals;

/// <summary>Hens, goats, bees and their houses.</summary>
public sealed class AnimalsInstaller : FeatureInstaller
{
    public override void RegisterTemplates()
    {
        AnimalTemplates.Register();
        AnimalPopupTemplates.Register();
    }

    public override void InstallBindings()
    {
        BindService<MainAnimalBuildingManager>();
        Container.BindSelf<AnimalCollectUIHandler>().AsComponent().Single().Eager();
        // Its work starts with a subscription to AnimalDepletedSignal, so it is made eagerly: a
        // signal fired before it exists would bring no tooltip.
        Container.BindSelfAndInterfaces<LeavingAnimals>().AsObject().Single().Eager();
        Container.BindSelf<AnimalWork>().AsObject().Single();
        Container.BindSelf<AnimalPlaces>().AsObject().Single();
        Container.BindSelf<CoveringTrees>().AsObject().Single();
    }
}
