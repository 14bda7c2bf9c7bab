/*
 * Sets up the economy's share of a scene: RegisterTemplates makes its windows known, AddToHud puts
 * the info balloon on the HUD, and InstallBindings fills the container. InstallBindings leaves
 * storage and the gem buttons to two helpers of its own. Services that must outlast the scene,
 * such as InventoryManager, ExchangeManager and EnergyManager, are bound in EconomyInstaller
 * instead, and an object bound here should not be held by them.
 */
using BrindleCove.Framework.Core.Signals;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Balloon;
using BrindleCove.Game.Economy.SpendGains;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Economy.Unlocks.Popup;
using BrindleCove.Game.Hud;

namespace BrindleCove.Game.Economy;

/// <summary>The part of the economy that lives as long as the main scene.</summary>
public sealed class EconomySceneInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => EconomyTemplates.Register();

    public override void AddToHud(SceneBuilder b, HudController hud) => b.AddInfoBalloon();

    public override void InstallBindings()
    {
        BindService<ExchangeManagerWrapper>();
        // Bound as a component instead of a plain object, and eagerly, so that it exists even if
        // nothing asks for it. FestiveWindows below is bound the same way.
        Container.BindSelf<LateGoods>().AsComponent().Single().Eager();
        BindService<ExchangeRequiredAmountChecker>();
        BindService<ResourceItemManager>();
        BindService<RanchItemManager>();
        BindService<RewardPackManager>();
        BindService<UnlockManager>();
        BindService<KeptDoors>();
        Container.BindSelf<ShopDoor>().AsObject().Single();
        Container.BindSelfAndInterfaces<Introductions>().AsObject().Single().Eager();
        Container.BindSelf<LockedFeatures>().AsObject().Single();
        BindService<PartialProgressManager>();
        BindService<SpendGainManager>();
        BindService<InventoryInfoProvider>();
        Container.BindSelf<GoodsNames>().AsObject().Single();
        BindService<MissingItemsPopUpWrapper>();
        Container.BindSelf<CoinShortage>().AsObject().Single();
        Container.BindSelf<UpgradeObstacles>().AsObject().Single();
        Container.BindSelfAndInterfaces<RewardSettler>().AsObject().Single();
        Container.BindSelf<FlyingRewards>().AsObject().Single();
        Container.BindSelf<RewardGiver>().AsObject().Single();
        Container.BindSelf<FestiveWindows>().AsComponent().Single().Eager();
        Container.BindSelfAndInterfaces<UnseenRewards>().AsObject().Single();

        // Eager, since a listener that is made only on request would miss the level changes before
        // that.
        Container.BindSelfAndInterfaces<LevelChangeListener>().AsObject().Single().Eager();
        Container.BindSelf<LevelOpenings>().AsObject().Single();

        BindService<DelayedSignalManager>();
        // Hands the container the object that GetInstance returns instead of letting it make one,
        // so code that calls GetInstance and code that has it injected meet at that object. This
        // binding covers the interface only, not the concrete type.
        Container.Bind<IDelayedSignal>().AsInstance(DelayedInventoryUpdatedSignal.GetInstance());

        // Reads its table of stages while it preloads; before that, its lookups have no table to
        // work on.
        BindService<EnergyCapacityStageInfoProvider>();
        BindService<MainEnergyCapacityManager>();

        InstallStorage();
        InstallGemButtons();
    }

    /// <summary>
    /// Inventory stages and capacity go through BindService; GoodsSale is a plain object that is
    /// made when something asks for it.
    /// </summary>
    private void InstallStorage()
    {
        BindService<InventoryStageInfoProvider>();
        BindService<InventoryUpgradeController>();
        BindService<MainInventoryStageManager>();
        BindService<MainInventoryCapacityBoundChecker>();
        BindService<MainInventoryCapacityController>();
        BindService<MainInventoryCapacitySurpassChecker>();
        BindService<InventoryCapacityCheckerManager>();
        BindService<CannotSurpassInventoryCapacityListener>();
        BindService<MainInventoryCapacityLockListener>();
        Container.BindSelf<GoodsSale>().AsObject().Single();
    }

    /// <summary>
    /// The button manager and the spend handler are made at once and can be reached by their
    /// interfaces; the discount and the purse wait until they are asked for.
    /// </summary>
    private void InstallGemButtons()
    {
        Container.BindSelf<GemDiscount>().AsObject().Single();
        Container.BindSelfAndInterfaces<GemButtonManager>().AsObject().Single().Eager();
        Container.BindSelfAndInterfaces<GemSpendHandler>().AsObject().Single().Eager();
        Container.BindSelf<GemPurse>().AsObject().Single();
    }
}
