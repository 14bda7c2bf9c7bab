/*
 * Signs a second client in to the backend of a running TestGame, so that a test can act as another
 * clan owner towards the game's player. The constructor has to get the client before it founds the
 * clan, whose id the clan calls then use. Answers come by callback, and the game has to run for
 * them to arrive, which is why calls pass through Ask or RunUntil. Methods that also bring news
 * end in Tell or ReadLetters, so the game has looked at its messages before the test goes on; the
 * silent ones leave that step out.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Framework.Backend.Services.MessageService;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Game.Common.Company;
using MemberModel = BrindleCove.Framework.Backend.Services.ClanService.ClanMember;

namespace BrindleCove.Game.Tests.Company;

/// <summary>Another real player on the same backend, who owns a clan. They speak to it with the game's own calls.</summary>
internal sealed class OtherPlayer
{
    private readonly TestGame _game;
    private readonly WispCoreClient _client;

    public OtherPlayer(TestGame game, string howToJoin, string clan = "Other hats")
    {
        WispCoreClient? client = null;
        // Init hands the client over by callback, so the game must run until the local is filled.
        // The last callback drops what it gets and can't end the wait.
        WispInitializer.Init(VendorType.anon, "other", -1, true, false, game.Get<WispConfig>(), 0, found => client = found, _ => { });
        game.RunUntil(() => client != null);
        (_game, _client) = (game, client!);
        // Clans builds its helper from _client, so the fields must be set before this. An answer
        // without an id throws here, and no player is left without a clan.
        Clan = game.Ask<Clan>((callback, error) => Clans.CreateClan(
            clan, "", howToJoin.ToClanJoinEnum(), "US", "en", """{"1":"3"}""", new() { ["level"] = 1 }, callback, error)).id!.Value;
    }

    public int Clan { get; }
    public string Id => _client.appuid;

    private string ClanText => Clan.ToString(CultureInfo.InvariantCulture);
    private ClanHelper Clans => new(_client);
    private MessagesSyncer Messages => new(_client);

    /// <summary>By the player's page in the harbour book.</summary>
    public void Befriend(string page)
    {
        var isDone = false;
        // The callback sets the flag whatever it is given, so the wait proves that an answer came,
        // not what it said.
        new UserListsSyncer("friends", _client).AddListAsync(VendorType.ggs.ToCachedString(), [page], _ => isDone = true);
        _game.RunUntil(() => isDone);
    }

    public void LetIn()
    {
        // Membership comes first, so the backend already counts the player in when the game reads
        // the letter.
        LetInSilently();
        Tell(ClanSystemMessageType.RequestAccept);
    }

    /// <summary>Their letter is still under way.</summary>
    public void LetInSilently() =>
        _game.Ask<MemberModel>((callback, error) => Clans.AddClanMember(ClanText, _game.MyId, callback, error));

    /// <summary>
    /// Only the backend learns of this: unlike LetIn, it sends no system message to the game.
    /// </summary>
    public void TurnDown(int request) => _game.Ask<ClanRequest>((callback, error) => Clans.UpdateClanJoinRequest(
        ClanText, request.ToString(CultureInfo.InvariantCulture), ClanJoinRequestResponseStatus.rejected, callback, error));

    public void SetRank(int type)
    {
        _game.Ask<MemberModel>((callback, error) => Clans.UpdateClanMemberType(ClanText, _game.MyId, type, callback, error));
        // The letter says Promote whatever type was passed.
        Tell(ClanSystemMessageType.Promote);
    }

    public void SendAway()
    {
        SendAwaySilently();
        Tell(ClanSystemMessageType.Kick);
    }

    /// <inheritdoc cref="LetInSilently"/>
    public void SendAwaySilently() =>
        _game.Ask<ClanMemberDeleteResponse>((callback, error) => Clans.RemoveClanMember(ClanText, _game.MyId, false, callback, error));

    /// <summary>
    /// Removes this player's own Id, where SendAwaySilently removes the game's player; no letter
    /// goes out.
    /// </summary>
    public void Leave() =>
        _game.Ask<ClanMemberDeleteResponse>((callback, error) => Clans.RemoveClanMember(ClanText, Id, false, callback, error));

    public void Say(string text) => _game.Ask<Message>((callback, error) => Messages.sendClanMessageAsync(
        Clan, new WispClanChatMessage { message = text, id = Id, name = "Other", customData = "" }, "ClanChatMessage", 1000, callback,
        error));

    public string AskForEnergy()
    {
        // One reading of the clock serves start and both ends, so they lie exactly 172,800
        // seconds, or two days, apart.
        var now = Timestamp.GetServerTimeInSeconds();
        return _game.Ask<Counter>((callback, error) => new ClanCounterHelper(_client).CreateCounter(ClanText, new()
        {
            type = "Request",
            phase = "New",
            startDate = now,
            endDate = now + 172_800,
            exp = now + 172_800,
            data = new { UserName = "Other" },
            tasks = [new() { goal = 60, conditions = new() { maxAmountPerUser = 6 }, on = new() { progress = [], complete = [] } }],
        }, callback, error)).id!;
    }

    public List<Message> Read() =>
        _game.Ask<List<Message>>((callback, error) => Messages.loadClanMessagesAsync(Clan, 0, 500, callback, error));

    /// <summary>What has come to them of others' news.</summary>
    public List<Message> ReadNews() => _game.Ask<List<Message>>((callback, error) => Messages.loadMessagesAsync("0", 100, callback, error))
        .FindAll(letter => letter.type == "ClanRewardableActionMessage");

    public void TellLevelUp()
    {
        _game.Ask<List<ShortMessage>>((callback, error) => Messages.sendClanBatchMessageAsync(
            Clan, new WispClanRewardableActionMessage { clanRewardableActionType = 2, name = "Other" }, "ClanRewardableActionMessage", 1000,
            callback, error));
        ReadLetters();
    }

    public void Tell(ClanSystemMessageType what)
    {
        // Ask returns once the sending is answered, so the letter is sent before ReadLetters makes
        // the game look.
        _game.Ask<MIDResponse>((callback, error) => Messages.sendMessageAsync(
            _game.MyId, new WispClanSystemMessage(Id, Clan, "", what), "ClanSystemMessage", 1000, callback, error));
        ReadLetters();
    }

    private void ReadLetters()
    {
        // The check is asked for at once instead of waiting for the game's own; the second after
        // it gives the answer time to arrive and be handled.
        _game.Get<IMessageManager>().CheckMessages();
        _game.Seconds(1);
    }
}
