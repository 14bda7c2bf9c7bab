/*
 * Starts games in which clans are open and extends TestGame with what clan tests do there. Start
 * sets up level, settings and a large stock of energy; OpenClan and JoinClan then bring the clan
 * services to a state in which their data can be read. Calls that answer through callbacks go
 * through Ask or Do, which run the game until one of the two callbacks has come. WaitForRequest
 * lets hours pass until a neighbour needs help that the player can give.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Economy.Inventory;

namespace BrindleCove.Game.Tests.Company;

/// <summary>A game in which clans are open, with the made-up people of the local backend.</summary>
internal static class ClanGame
{
    public const int LanternRow = 1;
    public const int GoatParliament = 15;

    /// <summary>More than can come by itself, so that only what is given changes it.</summary>
    private const int PlentyOfEnergy = 1000;

    public static TestGame Start(Action<TestGameOptions>? configure = null)
    {
        var game = TestGame.Start(options =>
        {
            options.WantsGemOffers = options.WantsCompany = true;
            (options.Island, options.Level) = ("Base", 14);
            options.Settings["IsClanServiceActive"] = options.Settings["EnableClanChatReport"] = "true";
            options.Content = content => content.SetRemoteValue("clan_reward_message_active", true);
            // Runs last, so a test can override each of the settings above.
            configure?.Invoke(options);
        });
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Energy, PlentyOfEnergy);
        // Saved at once, so that the energy is still there if a test ends the game abruptly.
        game.Get<DataManager>().Save();
        game.Seconds(1);
        return game;
    }

    extension(TestGame game)
    {
        public ClanManager Clans => game.Get<ClanManager>();
        public ClanHelpManager Help => game.Get<ClanHelpManager>();
        public string MyId => game.Get<UserManager>().GetWispAppUID();
        // What has come or gone since the start: after giving 5 away it is -5.
        public int Energy => game.Count(ExchangeType.Score, ScoreType.Energy) - PlentyOfEnergy;

        /// <summary>What comes of a call that answers in one of two ways.</summary>
        public T Ask<T>(Action<Action<T>, Action<ApiException>> call)
        {
            var (answer, refusal, isOver) = (default(T), default(ApiException), false);
            // Either callback ends the wait below. A refusal is thrown in the test as the
            // exception that the service gave.
            call(value => (answer, isOver) = (value, true), e => (refusal, isOver) = (e, true));
            game.RunUntil(() => isOver, what: "an answer");
            return refusal == null ? answer! : throw refusal;
        }

        // Ask needs a value, so an answer without one is passed on as true.
        public void Do(Action<Action, Action<ApiException>> call) => game.Ask<bool>((callback, error) => call(() => callback(true), error));

        /// <summary>Everything about the clan has been read, as when its window is open.</summary>
        public void OpenClan()
        {
            // The services have to be ready before their messages are checked. The short check
            // periods then bring in what is new without a long wait.
            game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
            game.RunUntil(() => game.Get<ClanChatManager>().ServiceState == ServiceState.Ready);
            game.Get<IMessageManager>().CheckMessages();
            game.Get<ClanMessageManager>().SetCheckPeriod(5, checkNow: true);
            game.Help.SetCheckPeriod(5, checkNow: true);
            game.RunUntil(() => game.Get<ClanChatManager>().IsChatReady());
        }

        public void JoinClan(int clan)
        {
            game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
            game.Ask<ClanMember>((callback, error) => game.Clans.JoinAClan(clan, callback, error));
            game.OpenClan();
        }

        /// <summary>A neighbour's request that the player can answer.</summary>
        public ActiveClanCounter WaitForRequest()
        {
            var me = game.MyId;
            // Open to the player means made by somebody else, not yet full, and not already helped
            // by the player.
            ActiveClanCounter? Find() => game.Help.GetActiveClanCounters().FirstOrDefault(request =>
                request.CreatorId != me && !game.Help.IsFull(request) && !request.IsFirstTaskContainsActor(me));
            // At most 48 rounds of an hour in the background and six seconds in front, ending with
            // the first request that fits.
            for (var hours = 0; Find() == null && hours < 48; hours++)
            {
                game.Minimize(3600);
                game.Seconds(6);
            }

            // Others help them, too.
            game.Help.SetCheckPeriod(5, checkNow: true);
            game.Frames(5);
            // The check just made can show that others have filled the request meanwhile; then the
            // search starts again.
            return Find() ?? game.WaitForRequest();
        }
    }
}
