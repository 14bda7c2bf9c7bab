/*
 * Registers the economy's process-wide objects with the container, so that whatever asks for one
 * shares it with the others. InstallBindings has InstallExchanges bind the exchange manager, its
 * commit log and the handlers, then adds inventory, levels, gems and energy itself. Some parts
 * meet only through their interfaces: EnergyManager asks for a list of IEnergyHandler, and
 * EnergyHandler gets into it because it is bound under its interfaces as well as its own type.
 */
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Game.Common.Features;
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
        BindService<InventoryManager>();
        BindService<LevelManager>();
        BindService<ExperienceManager>();
        Container.BindSelf<GemOffers>().AsObject().Single();
        Container.BindSelf<GemsAskedFor>().AsObject().Single();
        BindService<UnlimitedTypeManager>();
        BindService<EnergyManager>();
        Container.BindSelfAndInterfaces<EnergyHandler>().AsObject().Single();
    }

    private void InstallExchanges()
    {
        BindService<ExchangeManager>();
        // One object under two types: whoever asks for ISaveCompanion gets the same log as whoever
        // asks for ExchangeCommitLog.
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

    /// <summary>
    /// Binds a handler under its base type, where it stands beside the others, and under its own,
    /// so that it can be asked for alone, as EnergyHandler does with ScoreExchangeHandler.
    /// </summary>
    private void BindHandler<T>() where T : BaseExchangeHandler =>
        Container.Bind(typeof(BaseExchangeHandler), typeof(T)).To<T>().AsObject().Single();
}
