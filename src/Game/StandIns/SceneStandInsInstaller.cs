using BrindleCove.Game.Buffs;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Encounters;
using BrindleCove.Game.Events;
using BrindleCove.Game.Gifts;
using BrindleCove.Game.Hints;
using BrindleCove.Game.Map.Cameras;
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

/// <summary>What the main scene asks and isn't there yet. Installed last: whatever is bound already needs none.</summary>
public sealed class SceneStandInsInstaller : Installer
{
    public override void InstallBindings()
    {
        Fill<IBankPopupOpener, BankTooltip>();
        Fill<IMessageManager, EmptyInbox>();
        Fill<IMissingItemsPopUpWrapper, MissingItemsTooltip>();
        Fill<IAdActivationManager, NoAds>();
        Fill<IVendorAutoLoginHelper, NoAutoLogin>();
        Fill<IComebackManager, NoComebackReward>();
        Fill<IComplementaryOfferManager, NoComplementaryOffers>();
        Fill<IDailyGiftManager, NoDailyGift>();
        Fill<IDecorationManager, NoDecorations>();
        Fill<IEncounterManager, NoEncounters>();
        Fill<IGuideManager, NoGuides>();
        Fill<IMapEventManager, NoMapEvents>();
        Fill<IMiniGamesInfoManager, NoMiniGames>();
        Fill<IPowerUpManager, NoPowerUps>();
        Fill<IStoryQuestAutoCompleteManager, NoQuestAutoCompletion>();
        Fill<IRemoteMapItemsManager, NoRemoteItems>();
        Fill<IRespawnManager, NoRespawn>();
        Fill<IRevealPathSearcher, NoRevealPath>();
        Fill<IGoldPassManager, NoSeasonPass>();
        Fill<ISelectableRewardManager, NoSelectableRewards>();
        Fill<IMapSideQuestManager, NoSideQuests>();
        Fill<ISubItemCounter, NoSubItems>();
        Fill<ITaskHintHelper, NoTaskHints>();
        Fill<ITournamentManager, NoTournaments>();
        Fill<ITutorialHand, NoTutorialHand>();
        Fill<ISailManager, OpenSea>();
        Fill<IQuestRequirementSearcher, QuestNeedsHint>();
        FillLeaderboard();
        // Bound without a look at IsBound, so nothing else may bind it in this container.
        Container.BindSelf<NextStep>().AsComponent().Single().Eager();
    }

    private void FillLeaderboard()
    {
        if (!Container.IsBound(typeof(IEnergyLeaderboardManager))) Container.BindSelfAndInterfaces<NoEnergyLeaderboard>().AsObject().Single();
    }

    private void Fill<TService, TStandIn>() where TStandIn : TService => Container.Fill<TService, TStandIn>();
}
