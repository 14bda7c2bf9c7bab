/*
 * Checks what a page in the harbour book brings with it: five friends played by the backend, their
 * parcels, clans and faces, and the gifts that go to and fro. A test opens a page, waits until the
 * five are there, and then moves the clock with CloseFor or cuts the line with IsOnline. Where the
 * backend has to fail or say something special, an interceptor answers with a GatewayAnswer, and
 * null lets the request through. Friends are known only once the page is open, so answers that
 * contain their ids are filled in afterwards, through a variable that the interceptor reads at
 * each request.
 */
using System.Text;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Search;
using BrindleCove.Game.Company.Friends;
using BrindleCove.Game.Company.Friends.Gifts;
using BrindleCove.Game.Company.Friends.Gifts.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Tests.Bank;

namespace BrindleCove.Game.Tests.Company;

public sealed class HarbourFriendTests
{
    [Fact]
    public void Friends_come_with_the_page_and_each_parcel_is_opened_once()
    {
        using var game = TestGame.Start(options => (options.Island, options.WantsCompany) = ("Base", true));
        // The follower is added before there is a page, so it hears of each friend from the first
        // one on and its list can be compared with the manager's.
        var follower = new Follower();
        game.Get<FriendManager>().AddDelegate(follower);
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
        Assert.Equal(game.Get<IFriendManager>().GetAllFriends(), follower.Friends);
        Assert.Equal([VendorType.ggs, VendorType.anon], follower.Vendors);
        // The second Count leaves out the ids it is given. One of the two is a friend and "nobody"
        // isn't, so 5 becomes 4 and not 3.
        Assert.Equal((5, 4, false), (game.Get<FriendManager>().Count(), game.Get<FriendManager>().Count([follower.Friends[0].Id, "nobody"]),
            game.Get<FriendManager>().IsFriendLimitReached(VendorType.anon)));
        // The tooltip checked further down names the sender, so the names have to be there first.
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().All(friend => friend.CommonData.Name is { Length: > 0 }), 20);

        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 1200, 1000); // the storage is more than full
        int[] things = [4740, 40, 810]; // a long absence brings more of the others
        int[] Held() => [.. things.Select(thing => game.Count(thing))];
        // Each entry is one way to end the window, and the loop uses one for each absence. The
        // null stands for a player who never gets to see it before the game is killed.
        Action?[] closings = [() => game.Press(Key.Escape), game.Kill, ClickBeside, null]; // the last one they don't see
        for (var week = 0; week < closings.Length; week++)
        {
            var before = Held();
            // The third absence lasts two weeks instead of one, and still no more than one of each
            // thing is expected.
            game.CloseFor((week == 2 ? 14 : 7) * 86_400);
            game.RunUntil(() => game.Get<PopupManager>().IsInQueue<GiftParcelPopup>(), 60);
            Assert.Equal(before, Held()); // it counts when they see it
            // This is worked out anew at each comparison, but before is a finished array, so the
            // expected counts stay the same through the whole round.
            var expected = before.Select(count => count + 1);
            if (closings[week] is { } close)
            {
                game.AnswerGreetings(last: nameof(GiftParcelPopup));
                Assert.True(game.IsShown(nameof(GiftParcelPopup)));
                // The gifts count as soon as the window is shown, not when it closes. That is why
                // killing the game as a way of closing it loses nothing.
                Assert.Equal(expected, Held());
                game.Seconds(2); // they look at it
                Assert.Matches("(?s)^Star shell, from \\w.+wishing well", TextAtMouse(810));
                close();
                game.Seconds(100);
                Assert.False(game.IsShown(nameof(GiftParcelPopup)));
                Assert.Equal(expected, Held());
            }
            // Another start follows each way of closing. A parcel that was seen must not count
            // again, and one that wasn't must count now, so both lead to the same numbers.
            game.Kill();
            game.AnswerGreetings(); // what they haven't seen comes with a window again
            game.Seconds(100);
            Assert.Equal(expected, Held());
        }

        // It comes late, when nothing else happens, and in that very moment the game ends.
        var last = Held();
        game.IsOnline = false;
        game.CloseFor(7 * 86_400);
        game.Seconds(5);
        game.IsOnline = true;
        // With nothing else to show, the window may open without being seen in the queue, so
        // either counts as its coming. The kill follows at once, before the player can do
        // anything.
        game.RunUntil(() => game.Get<PopupManager>().IsInQueue<GiftParcelPopup>()
            || game.Get<PopupManager>().IsOpen<GiftParcelPopup>(), 60);
        game.Kill();
        game.AnswerGreetings();
        game.Seconds(100);
        Assert.Equal(last.Select(count => count + 1), Held());

        string TextAtMouse(int thing)
        {
            var gift = Scenes.All<GiftOfFriend>().First(gift => gift.ExchangeData.SubType == thing);
            gift.OnMouseRest();
            var (words, face) = (UIUtils.GetWorldRect(game.Get<TooltipComponent>().Rect()), UIUtils.GetWorldRect(gift.Sender.Rect()));
            // The tooltip has to end where the sender's face begins or before it, so that the
            // words don't hide who sent the gift.
            Assert.True(words.YMax <= face.Y, $"{words} covers {face}");
            gift.OnMouseLeave();
            return game.Get<TooltipComponent>().Text.Text;
        }

        void ClickBeside()
        {
            game.Loop.Finger.Tap(new(5, 5)); // meant for the island
            game.Seconds(1.5f);
            game.Loop.Finger.Tap(new(5, 5));
        }
    }

    [Fact]
    public void Friends_come_also_when_the_backend_couldnt_name_them_for_minutes()
    {
        // The path is looked for in the body and not in the address, because the request for
        // friends travels inside another one. A request without a body counts as not matching.
        var isBroken = false;
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isBroken && Encoding.UTF8.GetString(request.Body ?? []).Contains("/lists/friends", StringComparison.Ordinal)
                ? GatewayAnswer.Broken : null));
        isBroken = true;
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.Seconds(120);
        Assert.Empty(game.Get<IFriendManager>().GetAllFriends());
        isBroken = false;
        // Nothing is clicked after the fault ends, so the game has to ask again by itself. The
        // five minutes leave room for a long pause between two tries.
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 300);
    }

    /// <summary>They only wanted a copy of their game, and the computer plays all of these people.</summary>
    [Fact]
    public void Nothing_comes_from_made_up_friends_until_the_player_wants_company()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
        game.CloseFor(7 * 86_400);
        // The letters must have arrived before the check below. Otherwise the missing window might
        // only mean that nothing had been sent yet.
        game.RunUntil(() => game.Get<SocialInteractionManager>().GetGiftMessages().Count > 0, 60);
        game.Seconds(5);
        Assert.False(HasCome());

        // The letters were kept and not thrown away, so turning the switch on brings the window
        // without a restart.
        game.Get<CompanySwitch>().IsOn = true;
        game.RunUntil(HasCome);

        bool HasCome() => game.Get<PopupManager>().IsInQueue<GiftParcelPopup>() || game.Get<PopupManager>().IsOpen<GiftParcelPopup>();
    }

    [Fact]
    public void A_parcel_that_still_waits_brings_its_gifts_in_silence_to_whoever_wants_no_company_any_more()
    {
        int[] things = [4740, 40, 810];
        using var game = TestGame.Start(options => (options.Island, options.WantsCompany) = ("Base", true));
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
        var before = things.Select(thing => game.Count(thing)).ToList();
        game.CloseFor(7 * 86_400);
        game.RunUntil(() => game.Get<PopupManager>().IsInQueue<GiftParcelPopup>(), 60);
        game.Get<CompanySwitch>().IsOn = false;
        // No time passes between the switch and this check, so the parcel has to leave the queue
        // in the same call.
        Assert.False(game.Get<PopupManager>().IsInQueue<GiftParcelPopup>());
        // The first round checks that the gifts came with the switch. The second does so after a
        // save and a restart, where the same parcel must not bring them again.
        for (var start = 0; start < 2; start++)
        {
            Assert.Equal(before.Select(count => count + 1), things.Select(thing => game.Count(thing)));
            game.SaveAndKill();
            game.AnswerGreetings();
        }
    }

    [Fact]
    public void Whoever_begins_another_game_from_the_book_has_friends_too()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        // No page is opened by hand here. The one that comes with the new game has to bring the
        // friends as well.
        BookPlayer.LetSomebodyElseBegin(game);
        game.Enter();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
    }

    [Fact]
    public void A_friend_shows_on_their_clan_also_when_it_is_searched_by_name()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
        IReadOnlyList<ClanEntry>? found = null;
        // The search runs only when the clans of friends have been read, as it needs them to put a
        // friend on an entry.
        game.Get<FriendClanInfoManager>().Refresh(() => game.Get<ClanSearch>().FindByName("boat", clans => found = clans));
        game.RunUntil(() => found != null, 20);
        Assert.NotNull(Assert.Single(found!, entry => entry.Clan.Name == "Slow Boats").Friend);
    }

    /// <summary>Nobody can join those, so they mustn't fill the list.</summary>
    [Theory]
    [InlineData(IncludeFriendOption.None, 0)]
    [InlineData(IncludeFriendOption.NotFullOnly, 1)]
    [InlineData(IncludeFriendOption.All, 4)]
    public void Of_the_full_clans_of_friends_only_some_are_shown(IncludeFriendOption option, int shown)
    {
        // This stays empty until the friends are known. The interceptor hands out the same object,
        // so what is added later is in the answer to Refresh.
        var clans = new JsonObject();
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            request.Url.EndsWith("/lists/friends/clans", StringComparison.Ordinal) ? GatewayAnswer.With(clans) : null));
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        var friends = game.Get<IFriendManager>();
        game.RunUntil(() => friends.GetAllFriends().Count == 5, 20);
        // The id is worked out before the entry is added, so the five clans get 9000 to 9004 and
        // none is taken for another. Each has 30 members and is full.
        foreach (var friend in friends.GetAllFriends())
            clans[friend.Id] = new JsonObject { ["id"] = 9_000 + clans.Count, ["name"] = "Full boat", ["memberCount"] = 30 };
        IReadOnlyList<ClanEntry>? found = null;
        game.Get<FriendClanInfoManager>().Refresh(() => game.Get<ClanSearch>().FindAny(option, entries => found = entries));
        game.RunUntil(() => found != null, 20);
        // With five full clans on offer, the option alone decides how many get through: none, one
        // or four, but never all five.
        Assert.Equal(shown, found!.Count(entry => entry.Clan.Name == "Full boat"));
    }

    [Fact]
    public void Whoever_asks_for_the_clans_of_friends_before_there_is_a_connection_hears_so()
    {
        using var game = TestGame.Start(options => (options.Island, options.IsOnline) = ("Base", false));
        ApiException? error = null;
        // Only the error callback is given. The call must end in it instead of waiting for a
        // connection, and the error must say that no answer came, not that the backend refused.
        game.Get<FriendClanInfoManager>().Refresh(error: e => error = e);
        game.RunUntil(() => error != null, 60);
        Assert.True(error!.IsUnanswered());
    }

    /// <summary>
    /// This text is there to match no address, so the first case runs without a fault.
    /// </summary>
    [Theory]
    [InlineData("nothing")]
    [InlineData("/batch")] // the player's own record doesn't arrive at once
    [InlineData("/data/Common?")] // nor do those of friends
    public void No_neighbour_keeps_a_face_that_the_player_chooses(string broken)
    {
        var isBroken = false;
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            isBroken && request.Url.Contains(broken, StringComparison.Ordinal) ? GatewayAnswer.Broken : null));
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        var friends = game.Get<IFriendManager>();
        // A friend's face is 0 until their record has been read. Choosing a 0 below would test
        // nothing, so all five must be there first.
        game.RunUntil(() => friends.GetAllFriends().Count == 5
            && friends.GetAllFriends().All(friend => friend.CommonData.AvatarId > 0), 20);
        foreach (var friend in friends.GetAllFriends())
        {
            isBroken = true;
            // The player takes the very face of this friend, who then has to show another. The
            // fault lasts a minute after the choice, so the change must still come when the
            // records arrive late.
            game.Get<IProfileManager>().ChangeAvatar(friend.CommonData.AvatarId);
            game.Seconds(60);
            isBroken = false;
            game.RunUntil(() => game.Get<IProfileManager>()
                .GetUserAvatarInfo(friend.Id).AvatarId != game.Get<IProfileManager>().GetAvatarType(), 60);
        }
    }

    [Fact]
    public void Who_wants_no_friends_any_more_is_none()
    {
        // records holds back the special answer until it has an entry, and ended gathers the
        // addresses of DELETE requests.
        var (records, ended) = (new JsonObject(), "");
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
        {
            if (request.Method == "DELETE") ended += request.Url;
            return records.Count > 0 && request.Url.Contains("/data/Common?", StringComparison.Ordinal)
                ? GatewayAnswer.With(records.DeepClone())
                : null;
        }
        ));
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        var friends = game.Get<IFriendManager>();
        game.RunUntil(() => friends.GetAllFriends().Count == 5
            && friends.GetAllFriends().All(friend => friend.CommonData.AvatarId > 0), 20);
        var friend = friends.GetAllFriends()[0];
        records[friend.Id] = new JsonObject { ["optout"] = 1 };
        game.Get<IProfileManager>().ChangeAvatar(friend.CommonData.AvatarId); // their record is read again
        game.RunUntil(() => !friends.IsFriend(friend.Id), 20);
        // The answer names just the one friend who opted out. The other four have no record in it
        // and must stay friends all the same.
        Assert.Equal(4, friends.GetAllFriends().Count);
        // It isn't enough to drop the friend from the list: the backend must be told too, with
        // their id in the address.
        Assert.Contains(friend.Id, ended, StringComparison.Ordinal);
    }

    [Fact]
    public void Each_friend_gets_and_is_asked_once_a_day()
    {
        const int Sent = 50, Wanted = 4740; // what the third friend has; of each there is one parcel at a time
        using var game = TestGame.Start(options => (options.Island, options.WantsCompany) = ("Base", true));
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Sent, 10);
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Wanted, 0);
        game.RunUntil(() => game.Get<SocialInteractionManager>().IsReady());

        // What doesn't arrive comes back, and another try is free.
        game.IsOnline = false;
        // The first value says that the game took the gift on, the second whether it arrived.
        // Offline it is taken on and fails, and the two things sent come back, so the count stays
        // at 10.
        Assert.Equal((true, false), SendTo(0));
        Assert.Equal(10, game.Count(Sent));
        Assert.True(Ask());
        game.Seconds(60);
        Assert.Equal(0, game.Get<SocialInteractionManager>().RequestedGiftCount());
        game.IsOnline = true;
        game.Seconds(60);
        Assert.Equal((true, true), SendTo(0));
        // A refused gift never calls back, hence null and not false.
        Assert.Equal((false, null), SendTo(0));
        // This friend has had nothing today, but a parcel of the same thing is still on its way to
        // the first one. So only one gift has been paid for: 10 - 2 = 8.
        Assert.Equal((false, null), SendTo(1));
        Assert.Equal(8, game.Count(Sent));
        game.Kill();
        game.RunUntil(() => game.Get<SocialInteractionManager>().IsReady() && game.Get<IFriendManager>().GetAllFriends().Count == 5, 60);
        // After a kill the refusal still stands, so the parcel on its way must be remembered
        // beyond the running game.
        Assert.Equal((false, null), SendTo(1));

        // The values of a tuple are worked out from left to right, so the first Ask succeeds and
        // the second is the one refused.
        Assert.Equal((true, false), (Ask(), Ask()));
        var gifts = game.Get<SocialInteractionManager>();
        Assert.Equal((1, 1), (gifts.SendGiftCount(), gifts.RequestedGiftCount()));
        game.CloseFor(86_400);
        OpenParcel();
        Assert.Equal(1, game.Count(Wanted));
        Assert.Equal((true, true), SendTo(1));
        Assert.True(Ask());
        game.CloseFor(14 * 86_400);
        OpenParcel();
        // Wanted has grown by one for each answered request, also after two weeks away. Sent went
        // from 8 to 6 with the gift to the second friend.
        Assert.Equal((2, 6), (game.Count(Wanted), game.Count(Sent)));

        var received = 0;
        game.Get<SignalBus>().Subscribe<GiftReceivedSignal>(() => received++);
        Assert.True(Ask());
        // The day passes while the game runs, unlike with CloseFor, so the gift has to be noticed
        // without a start.
        game.Loop.Clock.Skip(86_400);
        game.RunUntil(() => received > 0, 180);

        // Nobody waits until a clock that was wrong comes to that day again.
        game.CloseFor(-7 * 86_400);
        // The clock now stands a week before the last request. A rule that only waits for a later
        // day would refuse Ask for all that time.
        game.RunUntil(() => game.Get<SocialInteractionManager>().IsReady(), 60);
        Assert.True(Ask());

        // All others at once, but nobody twice.
        game.Get<SocialInteractionManager>().SendGiftRequestToAll(
            game.Get<IFriendManager>().GetAllFriends(), new ExchangeData(ExchangeType.ResourceItem, Wanted, 1));
        game.Seconds(5);
        // The third friend had already been asked just before, so asking everybody adds the other
        // four and makes 5, not 6.
        Assert.Equal((5, false), (game.Get<SocialInteractionManager>().RequestedGiftCount(), Ask()));

        (bool, bool?) SendTo(int friend)
        {
            // This stays null until the callback comes, which keeps "not arrived" apart from
            // "never called". The minute below gives the answer time to come.
            bool? hasArrived = null;
            var isSent = game.Get<SocialInteractionManager>().SendGift(
                game.Get<IFriendManager>().GetAllFriends()[friend].Id, new ExchangeData(ExchangeType.ResourceItem, Sent, 2), arrived =>
                    hasArrived = arrived);
            game.Seconds(60);
            return (isSent, hasArrived);
        }

        void OpenParcel()
        {
            game.RunUntil(() => game.Get<PopupManager>().IsInQueue<GiftParcelPopup>(), 60);
            game.AnswerGreetings(last: nameof(GiftParcelPopup));
            game.Seconds(60);
        }

        bool Ask()
        {
            var isAsked = game.Get<SocialInteractionManager>().SendGiftRequest(
                game.Get<IFriendManager>().GetAllFriends()[2].Id, new ExchangeData(ExchangeType.ResourceItem, Wanted, 1));
            game.Seconds(5);
            return isAsked;
        }
    }

    /// <summary>The letter is written by the friend's game, or by whatever they have in its place.</summary>
    [Fact]
    public void A_friend_gives_one_thing_at_a_time_and_nothing_that_must_be_earned()
    {
        const int Corn = 40;
        var letters = new JsonArray();
        using var game = TestGame.Start(options => (options.Island, options.Interceptor) = ("Base", request =>
            letters.Count > 0 && request.Method == "GET" && request.Url.Contains("/messages?_cursor=", StringComparison.Ordinal)
                ? GatewayAnswer.With(letters.DeepClone())
                : null));
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5 && game.Get<SocialInteractionManager>().IsReady(), 20);
        Write(friend: 0, ExchangeType.ResourceItem, Corn);
        Write(friend: 0, ExchangeType.Score, ScoreType.Coin);
        Write(friend: 1, ExchangeType.Score, ScoreType.Experience);
        Write(friend: 2, ExchangeType.Score, ScoreType.MaxEnergy);
        Write(friend: 3, ExchangeType.GoldPass, 1);
        Write(friend: 4, ExchangeType.ResourceItem, Corn);
        // All six letters must have arrived before the gifts are looked at, so that a missing one
        // was left out and isn't merely late.
        game.RunUntil(() => game.Get<IMessageManager>().GetMessages(WispMessageType.GiftMessage).Count == letters.Count, 120);
        // Only the first friend's two letters remain, as they bring different things. Experience,
        // energy and the pass are left out, and so is the corn of the fifth friend, because corn
        // is already waiting.
        Assert.Equal([(ExchangeType.ResourceItem, Corn), (ExchangeType.Score, ScoreType.Coin)],
            game.Get<SocialInteractionManager>().GetGiftMessages().Select(letter => (WispGiftMessage)letter.Message)
                .Select(gift => (gift.GiftType, gift.GiftSubType)));

        // This needs the friends to be there, since it takes the sender's id from the list. The
        // number in mid is padded to three digits, so the order as text is the order of writing.
        void Write(int friend, int type, int subType) => letters.Add(new JsonObject
        {
            ["mid"] = $"2000000000.{letters.Count + 1:000}",
            ["type"] = nameof(WispMessageType.GiftMessage),
            ["from"] = game.Get<IFriendManager>().GetAllFriends()[friend].Id,
            ["message"] = new JsonObject { ["gty"] = type, ["gsty"] = subType },
        });
    }

    [Fact]
    public void Who_sends_something_sees_which_friend_has_theirs()
    {
        const int Sent = 50;
        using var game = TestGame.Start(options => (options.Island, options.WantsCompany) = ("Base", true));
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends().Count == 5, 20);
        game.RunUntil(() => game.Get<SocialInteractionManager>().IsReady());
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, Sent, 10);
        game.Get<PopupManager>().Show(new SendSocialGiftPopupData(new ExchangeData(ExchangeType.ResourceItem, Sent, 2)));
        game.Seconds(1);
        // The rows are kept in a list, so the same objects are asked again after each try and show
        // whether they follow the change.
        var friends = Scenes.All<SocialFriendTabItem>().ToList();
        Assert.Equal(5, friends.Count(friend => friend.GreenButton.Object.ActiveSelf));
        game.IsOnline = false;
        friends[1].GreenButton.OnSubmit();
        game.Seconds(60);
        // The failed gift has come back: there are 10 again, and all five buttons can be used for
        // another try.
        Assert.Equal((10, 5), (game.Count(Sent), friends.Count(friend => friend.GreenButton.Object.ActiveSelf)));
        game.IsOnline = true;
        game.Seconds(60);
        friends[1].GreenButton.OnSubmit();
        game.Seconds(2);
        // One gift takes the buttons from all five rows, because only one parcel of a thing can be
        // under way. The tick marks the row that was clicked.
        Assert.Equal((8, 0), (game.Count(Sent), friends.Count(friend => friend.GreenButton.Object.ActiveSelf)));
        Assert.Same(friends[1], friends.Single(friend => friend.GreenTick.ActiveSelf));
    }

    /// <summary>
    /// Keeps friends and vendors in the order in which they are reported. Someone removed is taken
    /// out again, so Friends should match the manager's own list, and a friend reported twice would
    /// show up as a difference.
    /// </summary>
    private sealed class Follower : IFriendSubscriber, IFriendVendorSubscriber
    {
        public List<FriendInfo> Friends { get; } = [];
        public List<VendorType> Vendors { get; } = [];

        public void FriendAdded(FriendInfo friend) => Friends.Add(friend);
        public void FriendRemoved(FriendInfo friend) => Friends.Remove(friend);
        public void FriendVendorAdded(VendorType vendor) => Vendors.Add(vendor);
    }
}
