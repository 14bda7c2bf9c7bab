/*
 * Plays a headless game against a clan backend and checks what the player sees of joining, asking
 * for energy, helping, founding and leaving. The tests call the managers through game.Do and
 * game.Ask, which wait for the callback and turn a reported error into an ApiException; calls made
 * directly on game.Help or game.Clans leave their answers under way on purpose. Time moves on with
 * Seconds, Frames and Minimize, and Kill or CloseFor start the game anew. Faults come from an
 * interceptor: null lets a request pass, anything else becomes its answer. FramesUnderWay decides
 * how long answers to the requests sent from then on take, so that a later call can overtake an
 * earlier one.
 */
using System.Text.Json.Nodes;
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Objectives.Quests;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.Chat;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Support.Headless;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>A player's life in a clan.</summary>
public sealed class ClanLifeTests
{
    /// <summary>Only the makers of the game can do that.</summary>
    [Fact]
    public void A_request_that_is_taken_back_leaves_the_chat_at_once()
    {
        using var game = ClanGame.Start(options => options.IsStaff = true);
        game.JoinClan(ClanGame.LanternRow);
        // Joining may bring up popups of its own, so the chat is shown only when none is left in
        // its way.
        game.RunUntil(() => !game.Get<PopupManager>().IsAnyPopupOpen());
        game.Do(game.Help.CreateLifeRequest);
        var mine = game.Help.GetActiveClanCounters().Single(request => request.CreatorId == game.MyId);
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Chat));
        game.RunUntil(IsSeen);
        game.Do((callback, error) => game.Help.CancelRequest(mine, callback, error));
        // There is no waiting between the answer and this check. A list that dropped the line with
        // its next regular check would fail here.
        Assert.False(IsSeen());
        Assert.Empty(game.Errors);

        // Without a chat list in the scene the chain yields null, and the comparison makes that
        // false, the same as a missing line. The RunUntil above has therefore to see the line
        // first, or the check after the cancelling would prove nothing.
        bool IsSeen() => Scenes.First<ClanChatList>()?.ChatScroll.Items.Any(line => line.Entry.ActiveClanCounter?.Id == mine.Id) == true;
    }

    /// <summary>
    /// One life told in order, where the parts build on each other: the 30 energy from the player's
    /// own request are the base of the 35 after helping, and the first clan is left before the
    /// second is founded.
    /// </summary>
    [Fact]
    public void Joining_asking_helping_leaving_and_founding()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        Assert.Equal((25, "Wick"), (game.Clans.CachedMyClanMembers.Count, game.Clans.GetClanMemberName("1.brindlecove", "")));

        game.Do(game.Help.CreateLifeRequest);
        // The cooldown starts with the asking and doesn't wait until somebody has helped.
        Assert.True(game.Help.IsHelpOnCooldown() && !game.Help.IsHelpAvailable());
        // Ten minutes are enough for the clanmates to fill the request, 30 of 30. Their three
        // notifications stay until the energy is accepted and are gone 20 seconds later.
        game.Seconds(600);
        var mine = game.Help.GetActiveClanCounters().Single(request => request.CreatorId == game.MyId);
        Assert.Equal((30, 30), (mine.FirstTask!.current, mine.FirstTask.goal));
        Assert.Equal(3, game.Help.GetActiveHelpNotifications(mine).Count);
        // The failure callback of this call has no argument, so it can't be handed Ask's error
        // handler and gets an empty one instead.
        Assert.Equal(30, game.Ask<ExchangeData>((callback, _) => game.Help.AcceptEnergyRequest(mine, callback, () => { })).Value);
        game.Seconds(20);
        Assert.Equal((30, 0), (game.Energy, game.Help.GetActiveHelpNotifications(mine).Count));

        var helped = 0;
        game.Get<SignalBus>().Subscribe<ClanHelpedToClanmateSignal>(() => helped++);
        var other = game.WaitForRequest();
        Assert.Equal(mine.FirstTask.goal, other.FirstTask!.goal);
        // The test builds a second object from the backend's counter before it helps. It keeps the
        // state without the help, just as a late answer would, so IsSettled can't turn true on
        // account of anything that this object says itself.
        var before = new ActiveClanCounter(game.Ask<List<Counter>>((callback, error) => game.Get<ClanCounterManager>().GetCounters(
            ClanCounterType.Request, null, 200, callback, error)).Single(counter => counter.id == other.Id));
        Assert.False(game.Help.IsSettled(before));
        game.Do((callback, error) => game.Help.Help(other, (_, _) => callback(), error));
        Assert.True(game.Help.IsSettled(before)); // an older answer doesn't offer it again
        game.Seconds(20);
        // The 30 from the own request and 5 for helping make 35. The help also fires one signal
        // and counts as one help point.
        Assert.Equal((35, 1, 1), (game.Energy, helped, game.Help.GetMemberHelpPoints()[game.MyId]));
        Assert.True(game.Help.GetActiveClanCounters().Single(request => request.Id == other.Id).IsFirstTaskContainsActor(game.MyId));

        var left = 0;
        game.Get<SignalBus>().Subscribe<ClanLeaveSignal>(_ => left++);
        game.Do(game.Clans.LeaveClan);
        Assert.Equal((1, false, false), (left, game.Clans.HasClan, game.Help.AreHelpsLoaded()));
        // The emblem goes out as text and the level as a loose entry in a dictionary. Reading both
        // from the answer checks the way there and back: Create(3, 8) returns as bg 3 and icon 8,
        // and level 12 as RequiredLevel.
        var founded = game.Ask<ClanData>((callback, error) => game.Clans.CreateClan(
            "Hats", "", ClanJoinMethods.ByRequest, "US", "en", ClanEmblemData.Create(3, 8)
                .Serialize(), new() { ["level"] = 12 }, callback, error));
        game.OpenClan();
        Assert.Equal((3, 8, 12), (founded.GetEmblem<ClanEmblemData>().GetEmblemPart(ClanEmblemData.Part.bg),
            founded.GetEmblem<ClanEmblemData>().GetEmblemPart(ClanEmblemData.Part.icon), founded.RequiredLevel));

        // Within three minutes somebody asks to be let into a clan that is joined by request. The
        // cache is passed over, because it may date from before that.
        game.Seconds(180);
        var guest = game.Ask<IReadOnlyList<ClanJoinRequest>>((callback, _) =>
            game.Clans.GetClanJoinRequests(callback, useCachedData: false)).First();
        Assert.NotNull(game.Ask<ClanMember?>((callback, error) => game.Clans.AddMember(guest.UserId, "", callback, error)));
        // The founder and the guest who was just let in.
        Assert.Equal(2,
            game.Ask<IReadOnlyList<ClanMember>>((callback, error) => game.Clans.GetMyClanMembers(false, callback, error)).Count);
        Assert.True(game.Clans.IsOwnerOfActiveClan);

        // They don't lose their new rank with the next look into the room.
        game.Ask<ClanMember?>((callback, error) =>
            game.Clans.UpdateClanMemberType(guest.UserId, "", ClanMemberType.Moderator, callback, error));
        Assert.Equal(ClanMemberType.Moderator,
            game.Ask<IReadOnlyList<ClanMember>>((callback, error) => game.Clans.GetMyClanMembers(true, callback, error))
                .Single(member => member.UserId == guest.UserId).Type);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The expected numbers are the game's own constants and the counted ones come from the
    /// service. If one side is changed without the other, this fails.
    /// </summary>
    [Fact]
    public void The_clan_service_has_as_many_chairs_and_moderators_as_the_game_expects()
    {
        const int harbourChoir = 19;
        using var game = ClanGame.Start();
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        // The members of a clan can be read without belonging to it, here before the player has
        // any clan.
        var members = game.Ask<IReadOnlyList<ClanMember>>((callback, error) => game.Clans.GetClanMembers(harbourChoir, callback, error));
        Assert.Equal((ClanConstants.MaxUserCount, ClanConstants.ModeratorLimit),
            (members.Count, members.Count(member => member.Type == ClanMemberType.Moderator)));
        // The clan was just counted as full, so the join has to be refused, and with the code that
        // says why.
        Assert.True(Assert.Throws<ApiException>(() =>
            game.Ask<ClanMember>((callback, error) => game.Clans.JoinAClan(harbourChoir, callback, error))).Says("clan-is-full"));
    }

    /// <summary>Whoever writes the content is told how far they may go. The clan service has limits of its own.</summary>
    [Fact]
    public void As_much_help_as_the_content_may_allow_can_be_asked_for_and_given()
    {
        // Replaces the clan help settings before the game starts, each with the most its rule
        // allows. A rule from 1 to 100 gives "100"; one whose upper end is int.MaxValue has no
        // real limit to try, so its least value is taken. The old row is removed first so that the
        // name doesn't stand in the table twice.
        using var game = ClanGame.Start(options => options.Content += content => content.ChangeTable("Settings", table =>
        {
            var settings = table["Settings"]!.AsArray();
            foreach (var (name, least, most) in SettingRule.ClanHelp)
            {
                settings.RemoveAll(setting => (string?)setting!["Name"] == name);
                settings.Add(new JsonObject { ["Name"] = name, ["A"] = $"{(most == int.MaxValue ? least : most)}" });
            }
        }));
        game.JoinClan(ClanGame.LanternRow);
        game.Do(game.Help.CreateLifeRequest);
        Assert.Equal(game.Help.ClanMaxRequestAmount,
            game.Help.GetActiveClanCounters().Single(request => request.CreatorId == game.MyId).FirstTask!.goal);
        var other = game.WaitForRequest();
        // The count is null as long as there is none yet, which means zero here.
        var before = other.FirstTask!.current ?? 0;
        // The sum is taken from the answer to the help itself. If the service cut the gift down to
        // a smaller limit, the sum would fall short of before plus ClanHelpAmount.
        var now = game.Ask<ProgressResponse>((callback, error) => game.Help.Help(other, (answer, _) => callback(answer), error)).current;
        Assert.Equal(before + game.Help.ClanHelpAmount, now);

        // After the game's own cooldown a second request must go through. Do throws if the service
        // still refuses it.
        game.Minimize(game.Help.GetHelpCooldownTime());
        game.RunUntil(() => game.Help.IsHelpAvailable());
        game.Do(game.Help.CreateLifeRequest);
    }

    /// <summary>The clan has let them in.</summary>
    [Fact]
    public void Whoever_gets_no_answer_at_the_door_finds_out_that_they_are_in()
    {
        var (backend, isCutOff) = (default(BackendInMemory), false);
        using var game = ClanGame.Start(options =>
        {
            // The test keeps hold of the backend so that the interceptor can use it. However often
            // the factory is called, it hands out the same one.
            options.Backend = (clock, own) => backend ??= new(clock, own);
            // While cut off, the backend still carries out the request, but its answer is thrown
            // away and the game sees a dead line. That is why the join below fails for the player
            // and succeeds for the clan.
            options.Interceptor = request => isCutOff && backend!.Answer(request) != null ? OrderlyHttp.Unreachable : null;
        });
        using var _ = backend;
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        isCutOff = true;
        Assert.Throws<ApiException>(() => game.JoinClan(ClanGame.LanternRow));
        isCutOff = false;
        // Nobody asks to join again. The game has to find the clan by its own checks within these
        // 40 seconds.
        game.Seconds(40);
        Assert.Equal(ClanGame.LanternRow, game.Clans.ActiveClanID);
    }

    [Fact]
    public void An_answer_from_before_they_left_doesnt_bring_them_back()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        // The two questions below take 20 frames, while leaving takes one. Their answers still
        // speak of the clan and arrive after the player has left it; the 30 frames at the end
        // outlast them.
        game.Loop.Http.FramesUnderWay = 20;
        game.Clans.GetActiveClanInfo(_ => { });
        game.Clans.UpdateMyMemberInfo(_ => { }, _ => { });
        game.Loop.Http.FramesUnderWay = 1;
        game.Do(game.Clans.LeaveClan);
        game.Frames(30);
        Assert.Equal((false, null), (game.Clans.HasClan, game.Clans.GetActiveClanMemberInfo()));
    }

    [Fact]
    public void Answers_about_a_former_clan_say_nothing_of_the_new_one()
    {
        using var game = ClanGame.Start();
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        var former = Found("Hats");
        game.OpenClan();
        game.Seconds(180);
        // Makes sure there is something to bring along: were there no join requests for the first
        // clan, the zero at the end would prove nothing.
        Assert.NotEmpty(
            game.Ask<IReadOnlyList<ClanJoinRequest>>((callback, _) => game.Clans.GetClanJoinRequests(callback, useCachedData: false)));
        // Both answers about the first clan need 60 frames. The player leaves and founds the
        // second one meanwhile, and the 90 frames at the end let the old answers land on it.
        game.Loop.Http.FramesUnderWay = 60;
        game.Clans.GetClanJoinRequests(_ => { }, useCachedData: false);
        game.Clans.UpdateClan(former, _ => { }, error => throw error);
        game.Loop.Http.FramesUnderWay = 1;
        game.Do(game.Clans.LeaveClan);
        var present = Found("Boots");
        game.Frames(90);
        Assert.Equal((present.Id, 0), (game.Clans.ActiveClanID, game.Clans.CachedClanJoinRequests.Count));

        ClanData Found(string name) => game.Ask<ClanData>((callback, error) => game.Clans.CreateClan(
            name, "", ClanJoinMethods.ByRequest, "US", "en", ClanEmblemData.Create(1, 1).Serialize(), [], callback, error));
    }

    [Fact]
    public void An_answer_from_before_a_request_doesnt_take_it_away()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        game.Seconds(1);
        game.Loop.Http.FramesUnderWay = 20;
        // This check is sent before the request exists and answered after it was made. Its list
        // lacks the new request, which must not remove it from the game.
        game.Help.SetCheckPeriod(5, checkNow: true);
        game.Loop.Http.FramesUnderWay = 1;
        game.Do(game.Help.CreateLifeRequest);
        game.Frames(30);
        Assert.Contains(game.Help.GetActiveClanCounters(), request => request.CreatorId == game.MyId);
    }

    [Fact]
    public void Whoever_helps_for_weeks_opens_the_door_to_others()
    {
        using var game = ClanGame.Start();
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        game.Ask<ClanJoinRequest>((callback, error) => game.Clans.SendClanJoinRequest(ClanGame.GoatParliament, callback, error));
        // This clan answers join requests by itself after a while, within 130 seconds at most.
        game.RunUntil(() => game.Clans.HasClan, maxSeconds: 130);
        game.OpenClan();
        for (var helps = 0; helps < 20; helps++)
        {
            var request = game.WaitForRequest();
            game.Do((callback, error) => game.Help.Help(request, (_, _) => callback(), error));
        }
        // The player starts without energy, so the sum is made of rewards alone: at 5 for a help,
        // 20 helps give 100.
        Assert.Equal(20 * game.Help.HelpReward, game.Energy);

        // The promotion may come on any of 14 days. The loop stops at the first change of rank,
        // and the check after it tells a promotion from days that ran out.
        for (var days = 0; days < 14 && game.Clans.GetActiveClanMemberInfo()!.Type == ClanMemberType.User; days++) PassDay();
        Assert.Equal(ClanMemberType.Moderator, game.Clans.GetActiveClanMemberInfo()!.Type);
        IReadOnlyList<ClanJoinRequest> guests = [];
        // It can take some days until a guest knocks. If none came in five, guests[0] below throws
        // on the empty list and ends the test.
        for (var days = 0; days < 5 && guests.Count == 0; days++)
        {
            PassDay();
            guests =
                game.Ask<IReadOnlyList<ClanJoinRequest>>((callback, _) => game.Clans.GetClanJoinRequests(callback, useCachedData: false));
        }
        Assert.NotEmpty(guests[0].Data!.Name!);
        game.Ask<ClanMember?>((callback, error) => game.Clans.AddMember(guests[0].UserId, "", callback, error));
        Assert.Contains(game.Ask<IReadOnlyList<ClanMember>>((callback, error) => game.Clans.GetMyClanMembers(false, callback, error)),
            member => member.UserId == guests[0].UserId);
        Assert.Empty(game.Errors);

        // A day in the background and then 70 seconds awake, in which the game can ask the backend
        // for what has changed.
        void PassDay()
        {
            game.Minimize(86_400);
            game.Seconds(70);
        }
    }

    /// <summary>The backend does what it was asked for, and then the game is gone before it has heard so.</summary>
    [Fact]
    public void Energy_comes_exactly_once_whenever_the_game_is_killed()
    {
        using var game = ClanGame.Start();
        game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
        // Called without Do, which would wait for the answer. The request is sent, and the game is
        // killed before it can hear the outcome.
        game.Clans.JoinAClan(ClanGame.LanternRow, _ => { }, _ => { });
        game.Kill();
        game.OpenClan();
        Assert.Equal(ClanGame.LanternRow, game.Clans.ActiveClanID);

        game.Help.CreateLifeRequest(() => { }, _ => { });
        game.Kill();
        game.OpenClan();
        game.Seconds(10);
        Assert.True(game.Help.IsHelpOnCooldown());

        game.Seconds(600);
        // The game dies 0, 1 and 2 frames after accepting, so the answer is lost at different
        // points of its way. A request already accepted in an earlier round is no longer New and
        // is left alone; the energy has to be 30 after every round, neither lost nor doubled.
        for (var frames = 0; frames < 3; frames++)
        {
            if (game.Help.GetActiveClanCounters().Single(request => request.CreatorId == game.MyId) is { Phase: QuestStateType.New } mine)
                game.Help.AcceptEnergyRequest(mine, _ => { }, () => { });
            game.Frames(frames);
            game.Kill();
            game.OpenClan();
            game.Seconds(10);
            Assert.Equal(30, game.Energy);
        }

        // The same for helping, where each round adds one reward of 5 to the 30: 35, 40 and 45.
        for (var frames = 0; frames < 3; frames++)
        {
            game.Help.Help(game.WaitForRequest(), (_, _) => { }, _ => { });
            game.Frames(frames);
            game.Kill();
            game.OpenClan();
            game.Seconds(10);
            Assert.Equal(30 + (5 * (frames + 1)), game.Energy);
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Whoever_is_short_of_energy_finds_their_neighbours()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(2);
        Scenes.First<BankEnergyArea>()!.AskFriendsButton.OnSubmit();
        game.RunUntil(() => game.IsShown("ClanPopup"));
        game.Do(game.Help.CreateLifeRequest);
        game.Press(Key.Escape);
        game.Seconds(1);
        // The bank is opened afresh after the request was made, since it is its friends' area that
        // should now say they have been asked.
        game.Get<IBankPopupOpener>().Open(BankPopupShowSource.EnergyHud, ScoreType.Energy);
        game.Seconds(1);
        Assert.Equal("bank.friends.asked", Scenes.First<BankFriends>()!.Text.localizationKey);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void A_day_without_the_backend_takes_nothing_away()
    {
        using var game = ClanGame.Start();
        game.JoinClan(ClanGame.LanternRow);
        game.IsOnline = false;
        game.Seconds(60);
        Assert.Equal(599, Say().ErrorCode);
        Assert.Throws<ApiException>(() => game.Do(game.Help.CreateLifeRequest));
        game.Minimize(86_400);
        game.Seconds(60);
        // The day offline is over and the backend is still out of reach, yet clan and members are
        // those from before.
        Assert.Equal((true, 25), (game.Clans.HasClan, game.Clans.CachedMyClanMembers.Count));

        game.IsOnline = true;
        game.Seconds(60);
        game.Get<ClanMessageManager>().Say("back", _ => { });
        game.Do(game.Help.CreateLifeRequest);
        game.Seconds(1);
        Assert.Contains("back", game.Get<ClanMessageBox>().GetMessages()
            .Select(line => ((WispClanChatMessage)line.Message).message));

        // A sent message would call the first callback, which is ignored here. Ask can therefore
        // end with nothing but the error.
        ApiException Say() =>
            Assert.Throws<ApiException>(() => game.Ask<bool>((_, error) => game.Get<ClanMessageManager>().Say("hello?", error)));
    }

    [Theory]
    [InlineData(500)] // the clans are broken, and everything else works
    [InlineData(0)] // nobody answers at all
    public void A_broken_clan_service_is_asked_less_and_less_and_found_again(int status)
    {
        var (isBroken, asked) = (true, 0);
        using var game = ClanGame.Start(options => options.Interceptor = request =>
        {
            if (!isBroken || !request.Url.EndsWith("/clan", StringComparison.Ordinal)) return null;
            asked++;
            return status == 0 ? OrderlyHttp.Unreachable : Answer(status, "{}");
        });
        game.Seconds(600);
        // At least one more try after the first, but no more than 40 in 600 seconds, which is one
        // in 15 seconds on average.
        Assert.InRange(asked, 2, 40);
        Assert.False(game.Clans.IsReady());

        isBroken = false;
        // The pauses have grown by now, so the next try may be minutes away.
        game.Seconds(400);
        Assert.Equal(ServiceState.Ready, game.Clans.ServiceState);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-20)] // the clock was ahead, and somebody has set it right
    public void Ten_clans_a_day_are_plenty(int daysLater)
    {
        using var game = ClanGame.Start();
        for (var i = 0; i < 10; i++)
        {
            game.JoinClan(ClanGame.LanternRow);
            game.Do(game.Clans.LeaveClan);
        }
        Assert.Equal("too-many-clan-change", Assert.Throws<ApiException>(() => game.JoinClan(ClanGame.LanternRow)).Message);
        // With -20 the clock goes back by 1,728,000 seconds. The ten changes then lie in the
        // future and must not count against the player for that long.
        game.Minimize(daysLater * 86_400);
        game.JoinClan(ClanGame.LanternRow);
        Assert.Empty(game.Errors);
    }

    /// <summary>Only the backend, or the block's own end, lets them write again.</summary>
    [Fact]
    public void Whoever_may_not_write_isnt_freed_by_a_fault()
    {
        // The interceptor reads this variable with every request, so changing it changes what the
        // next Refresh is told. It starts with 404, which means no block.
        var slot = (Status: 404, BlockEnd: 0L);
        using var game =
            ClanGame.Start(options => options.Interceptor = request => !request.Url.Contains("clanMsgBlock", StringComparison.Ordinal)
            ? null
            : Answer(slot.Status, $$$"""{"status":"success","data":{"ttl":900,"value":"{\"BlockEndDate\":{{{slot.BlockEnd}}}}"}}"""));
        game.JoinClan(ClanGame.LanternRow);
        var reports = game.Get<ClanReportManager>();
        Assert.False(reports.IsClanMessageBlocked());

        slot = (200, Timestamp.GetServerTimeInSeconds() + 600);
        Refresh();
        Assert.True(reports.IsClanMessageBlocked());
        Assert.InRange(reports.GetRemainingClanMessageBlockDuration(), 590, 601);
        // The refusal is a fault and no word about the block, so the block known from the last
        // good answer stays.
        slot.Status = 403;
        Refresh();
        Assert.True(reports.IsClanMessageBlocked());
        // The block lasts 600 seconds and the service still answers 403. What ends it is its own
        // end date.
        game.Seconds(610);
        Assert.False(reports.IsClanMessageBlocked());

        void Refresh() => game.Ask<bool>((callback, _) => reports.RefreshBlockingStatus(() => callback(true)));
    }

    /// <summary>
    /// An answer that did arrive, with whatever status the test wants, in contrast to
    /// OrderlyHttp.Unreachable, where none comes.
    /// </summary>
    private static HttpAnswer Answer(int status, string text) => new(
        HttpEnd.Finished, status, "Answer", System.Text.Encoding.UTF8.GetBytes(text),
        new Dictionary<string, string> { ["X-Gateway-Version"] = "1" });
}
