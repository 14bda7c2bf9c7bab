/*
 * Binds the services of the leaderboards and contests and puts their two buttons on the HUD.
 * ContestsInstaller binds the records and the TournamentManager, which live longer than the scene;
 * BoardsInstaller binds the managers and helpers that belong to the scene, and registers the
 * templates. BoardDecorations draws on both sides: it asks the TournamentManager whether a
 * tournament runs and the reward packs what its ranks bring.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Buildings.CargoPort;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Buildings.Taverns;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Decorations;
using BrindleCove.Game.Decorations.Popup;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Dock;
using BrindleCove.Game.Live.Boards.Contests;
using BrindleCove.Game.Live.Boards.Points;
using BrindleCove.Game.Live.Boards.Popup;

namespace BrindleCove.Game.Live.Boards;

/// <summary>What is known of the contests outlasts the main scene; what shows them comes with it.</summary>
public sealed class ContestsInstaller : LastingFeatureInstaller
{
    public override void InstallBindings()
    {
        Container.BindSelf<TournamentBook>().AsObject().Single();
        Container.BindSelf<ContestCalendar>().AsObject().Single();
        Container.BindSelf<BoardReader>().AsObject().Single();
        Container.BindSelf<Standings>().AsObject().Single();
        Container.BindSelf<ContestResults>().AsObject().Single();
        Container.BindSelf<UnsentPoints>().AsObject().Single();
        Container.BindSelf<UnansweredQuestions>().AsObject().Single();
        Container.BindSelf<TournamentLog>().AsObject().Single();
        Container.BindSelf<TemporaryDataBuffer>().AsObject().Single();
        // Bound here and not with the other managers, so that it lasts as long as the records
        // above.
        BindService<TournamentManager>();
    }
}

/// <summary>
/// What is bound here ends with the scene, so state that must outlast it belongs in
/// ContestsInstaller.
/// </summary>
public sealed class BoardsInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => BoardTemplates.Register();

    public override void AddToHud(SceneBuilder b, HudController hud)
    {
        // Both buttons are LeaderboardArea under the same HudAreaType. Score type and event type
        // tell them apart, so each needs its own pair.
        var energy =
            b.DockButton<LeaderboardArea>(hud, HudAreaType.Leaderboard, "leaderboard-energy", 30, ScoreType.EnergyLeaderboardScore);
        (energy.EventType, energy.NameKey) = (EventType.Default, "board.energy.title");
        var race = b.DockButton<LeaderboardArea>(hud, HudAreaType.Leaderboard, "leaderboard-traderace", 40, ScoreType.TradeRaceScore);
        (race.EventType, race.NameKey) = (EventType.TradeRace, "board.race.title");
    }

    public override void InstallBindings()
    {
        BindService<EnergyLeaderboardManager>();
        BindService<TradeRaceManager>();
        BindService<OnlineEventsManager>();
        BindService<TournamentGameHandler>();
        BindService<TournamentNotificationSetter>();
        Container.BindSelf<ContestPrizes>().AsObject().Single();
        Container.BindSelfAndInterfaces<BoardDecorations>().AsObject().Single();
        // Three classes serve the same interface, and OnlyInto decides by the class that asks:
        // each manager gets the helper for its own kind of building. A further user of
        // ITradeRaceRewards needs a binding of its own.
        Container.Bind<ITradeRaceRewards>().To<CargoPortRewardHelper>().AsObject().Single().OnlyInto<MainCargoPortManager>();
        Container.Bind<ITradeRaceRewards>().To<MerchantRewardHelper>().AsObject().Single().OnlyInto<MainMerchantManager>();
        Container.Bind<ITradeRaceRewards>().To<TavernRewardHelper>().AsObject().Single().OnlyInto<TavernManager>();
    }
}

/// <summary>Decorations that a place on a board may bring.</summary>
public sealed class BoardDecorations : IDecorationSource
{
    [Inject] private readonly TournamentManager _tournamentManager = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;

    public DecorationItemCategory Category => DecorationItemCategory.Leaderboard;

    /// <summary>
    /// The cheap tests come first: with the switch off or no tournament active the answer is false
    /// and no pack is read. Otherwise the packs of all ranks are searched up to the first
    /// decoration whose subtype equals decorationType. Both type and subtype are compared, as the
    /// same subtype number may occur under another reward type.
    /// </summary>
    public bool Gives(int decorationType) => _companySwitch.IsOn && _tournamentManager.IsAnyTournamentActive()
        && Enum.GetValues<TournamentRankType>().SelectMany(rank => _rewardPackManager.Get(LeaderboardPopup.PackOf(rank)).Rewards)
            .SelectMany(group => group.Rewards)
            .Any(reward => reward.Type == ExchangeType.DecorationItem && reward.SubType == decorationType);
}
