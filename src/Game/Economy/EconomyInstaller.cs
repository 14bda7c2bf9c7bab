using BrindleCove.Framework.Data.Saving;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Exchange.Commits;
using BrindleCove.Game.Economy.Exchange.Handlers;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.UnlimitedTypes;

namespace BrindleCove.Game.Economy;

/// <summary>What the player has and how it changes, for the whole process.</summary>
public sealed class EconomyInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        InstallExchanges();
        Container.Bind<IInventoryDataMapper>().To<InventoryDataHandler>().AsObject().Single();
        Container.BindSelfAndInterfaces<InventoryManager>().AsComponent().Single().Eager();

        Container.BindSelfAndInterfaces<LevelManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<ExperienceManager>().AsComponent().Single().Eager();

        Container.BindSelfAndInterfaces<TimerManager>().AsComponent().Single().Eager();
        Container.BindSelf<GemOffers>().AsObject().Single();
        Container.BindSelf<GemsAskedFor>().AsObject().Single();
        Container.BindSelf<TmpCounterHelper>().AsObject().PerUse();
        Container.BindSelfAndInterfaces<UnlimitedTypeManager>().AsComponent().Single().Eager();

        Container.BindSelfAndInterfaces<EnergyManager>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<EnergyHandler>().AsObject().Single();
    }

    private void InstallExchanges()
    {
        Container.BindSelfAndInterfaces<ExchangeManager>().AsComponent().Single().Eager();
        Container.Bind(typeof(ExchangeCommitLog), typeof(ISaveCompanion)).To<ExchangeCommitLog>().AsObject().Single();
        Container.DeclareSignal<ExchangeBuffAddedSignal>(NoSubscriber.Warn);

        BindHandler<LevelExchangeHandler>();
        BindHandler<ScoreExchangeHandler>();
        BindHandler<ResourceItemExchangeHandler>();
        BindHandler<PowerUpExchangeHandler>();
        BindHandler<GoldPassExchangeHandler>();
        BindHandler<DecorationItemExchangeHandler>();
        BindHandler<AvatarExchangeHandler>();
        BindHandler<BuffExchangeHandler>();
    }

    private void BindHandler<T>() where T : BaseExchangeHandler =>
        Container.Bind(typeof(BaseExchangeHandler), typeof(T)).To<T>().AsObject().Single();
}
