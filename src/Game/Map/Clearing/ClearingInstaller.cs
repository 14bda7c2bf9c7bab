/*
 * Binds the services that clear map items, each as a single instance, so that whoever injects one
 * shares its state with the others.
 */
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Map.Clearing.Sequences;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>What happens between the order to clear something and the empty place.</summary>
public sealed class ClearingInstaller : FeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<MainMapItemRemoveManager>().AsObject().Single().Eager();
        // The interfaces matter here: Initialize, which subscribes the queue to the signals of
        // walks and removals, is reached through IInitializable.
        Container.BindSelfAndInterfaces<ClearingQueue>().AsObject().Single().Eager();
        // ClearingQueue and InstantClearings ask for this one by its interface, not by its class.
        Container.BindSelfAndInterfaces<MainMapItemRequirementChecker>().AsObject().Single();
        Container.BindSelfAndInterfaces<MapFxManager>().AsComponent().Single();
        Container.BindSelf<ClearingArrival>().AsObject().Single();
        Container.BindSelf<ClearingCrew>().AsObject().Single();
        Container.BindSelf<ClearingLocks>().AsObject().Single();
        // It remembers the price agreed at the order. A second instance wouldn't know it and would
        // answer with the current price.
        Container.BindSelf<ClearingPrices>().AsObject().Single();
        Container.BindSelf<ClearingReports>().AsObject().Single();
        Container.BindSelf<ClearingRewards>().AsObject().Single();
        Container.BindSelf<InstantClearings>().AsObject().Single();
        Container.BindSelf<Obstacles>().AsObject().Single();
        Container.BindSelf<PowerUpClearing>().AsObject().Single();
        Container.BindSelf<ItemRemoval>().AsObject().Single();
        Container.BindSelf<ItemWork>().AsObject().Single();
        Container.BindSelf<PricePayment>().AsObject().Single();
        Container.BindSelf<NoActionMadeSequence>().AsObject().Single();
    }
}
