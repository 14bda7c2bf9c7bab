using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Events;
using BrindleCove.Game.Gifts;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Messages;
using BrindleCove.Game.MiniGames;
using BrindleCove.Game.Offers;
using BrindleCove.Game.PowerUps;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.SeasonPass;
using BrindleCove.Game.Social;
using BrindleCove.Game.Story.Guides;
using BrindleCove.Game.Tournaments;
using BrindleCove.Game.Tutorial;

namespace BrindleCove.Game.StandIns;

/// <summary>What the main scene asks and isn't there yet. A line goes when the real service is bound.</summary>
public sealed class SceneStandInsInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<IBankPopupOpener>().To<BankTooltip>().AsObject().Single();
        Container.Bind<IMessageManager>().To<EmptyInbox>().AsObject().Single();
        Container.Bind<IMissingItemsPopUpWrapper>().To<MissingItemsTooltip>().AsObject().Single();
        Container.Bind<IAdActivationManager>().To<NoAds>().AsObject().Single();
        Container.Bind<IVendorAutoLoginHelper>().To<NoAutoLogin>().AsObject().Single();
        Container.Bind<IBuffManager>().To<NoBuffs>().AsObject().Single();
        Container.Bind<IBuildingInfoManager>().To<NoBuildingInfos>().AsObject().Single();
        Container.Bind<IBuildingUpgradeManager>().To<NoBuildingUpgrades>().AsObject().Single();
        Container.Bind<IComebackManager>().To<NoComebackReward>().AsObject().Single();
        Container.Bind<IComplementaryOfferManager>().To<NoComplementaryOffers>().AsObject().Single();
        Container.Bind<IDailyGiftManager>().To<NoDailyGift>().AsObject().Single();
        Container.Bind<IDecorationManager>().To<NoDecorations>().AsObject().Single();
        Container.Bind<IEncounterManager>().To<NoEncounters>().AsObject().Single();
        Container.Bind<IFarmManager>().To<NoFarms>().AsObject().Single();
        Container.Bind<IGuideManager>().To<NoGuides>().AsObject().Single();
        Container.Bind<IMapEventManager>().To<NoMapEvents>().AsObject().Single();
        Container.Bind<IMiniGamesInfoManager>().To<NoMiniGames>().AsObject().Single();
        Container.Bind<IPowerUpManager>().To<NoPowerUps>().AsObject().Single();
        Container.Bind<IProductionManager>().To<NoProduction>().AsObject().Single();
        Container.Bind<IStoryQuestAutoCompleteManager>().To<NoQuestAutoCompletion>().AsObject().Single();
        Container.Bind<IRemoteMapItemsManager>().To<NoRemoteItems>().AsObject().Single();
        Container.Bind<IRespawnManager>().To<NoRespawn>().AsObject().Single();
        Container.Bind<IRevealPathSearcher>().To<NoRevealPath>().AsObject().Single();
        Container.Bind<IGoldPassManager>().To<NoSeasonPass>().AsObject().Single();
        Container.Bind<ISelectableRewardManager>().To<NoSelectableRewards>().AsObject().Single();
        Container.Bind<IMapSideQuestManager>().To<NoSideQuests>().AsObject().Single();
        Container.Bind<ISubItemCounter>().To<NoSubItems>().AsObject().Single();
        Container.Bind<ITaskHintHelper>().To<NoTaskHints>().AsObject().Single();
        Container.Bind<ITournamentManager>().To<NoTournaments>().AsObject().Single();
        Container.Bind<ITutorialHand>().To<NoTutorialHand>().AsObject().Single();
        Container.Bind<ISailManager>().To<OpenSea>().AsObject().Single();
        Container.Bind<IQuestRequirementSearcher>().To<QuestNeedsHint>().AsObject().Single();
        Container.Bind<Installer>().To<StandInsInstaller>().AsObject().Single();
        Container.BindSelfAndInterfaces<NoEnergyLeaderboard>().AsObject().Single();
    }
}
