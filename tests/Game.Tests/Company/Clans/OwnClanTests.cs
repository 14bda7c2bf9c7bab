/*
 * Checks what founding and changing a clan costs, and that the price is taken once whatever
 * happens to the answer or the game. Founding costs 700 coins and a new name 50, and the expected
 * sums below follow from these two. The forms are filled in and submitted through the real popups,
 * with Founder doing the repeated steps. Several tests kill the game or cut it off between the
 * grant and the payment, start it again and count the coins. What the player couldn't pay at once
 * stays owed and is taken at a later start, when there is enough.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Company.Clans.Popup.Forms;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Game.Shop.Bank.Popup;
using BrindleCove.Support.Headless;
using static BrindleCove.Game.Tests.Company.Clans.Founder;
using static BrindleCove.Game.Tests.Company.Clans.NewNeighbour;

namespace BrindleCove.Game.Tests.Company.Clans;

/// <summary>Whoever founds a clan pays for it once and rules there.</summary>
public sealed class OwnClanTests
{
    [Fact]
    public void Whoever_founds_a_clan_pays_once_and_rules_there()
    {
        using var game = NewNeighbour.Start();
        game.Get<IProfileManager>().ChangeUsername("Juno");
        // One coin less than the price of 700, for the shortage that is checked below.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, Coin, 699);
        Knock(game);
        game.Seconds(1);
        Popup<ClanEnterPopup>(game)!.Tabs.Chosen = 1;
        game.Seconds(1);
        // Nothing at all, a no-break space and a zero-width space. The last isn't white space to
        // .NET, so trimming alone would let it pass as a name.
        foreach (var blank in (string[])["", "\u00a0", "\u200b"])
        {
            Scenes.All<ClanCreateTab>().Single().Form.NameInputField.Text = blank;
            game.Tap("CreateButton");
            Assert.StartsWith("It needs a name", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        }
        // The spaces around the name must be gone from the clan that is founded, as the comparison
        // with Odd Socks shows.
        Scenes.All<ClanCreateTab>().Single().Form.NameInputField.Text = "  Odd Socks ";
        game.Tap("CreateButton"); // and coins
        game.Seconds(1);
        Assert.True(game.Get<TooltipComponent>().IsShowing);
        Assert.StartsWith("1 coin short. Customers at the market", game.Get<TooltipComponent>().Text.Text, StringComparison.Ordinal);
        Assert.Null(game.Get<ClanManager>().CachedClanData);
        // While the gem offers are off the bank stays closed, and the tooltip and the button tell
        // what is missing. Once they are on, the same tap opens the bank.
        Assert.Equal((false, "1 coin short"), (game.Get<PopupManager>().IsOpen<BankPopup>(), Price()));
        game.Get<GemOffers>().AreOn = true;
        game.Tap("CreateButton");
        game.Seconds(1);
        Assert.True(game.Get<PopupManager>().IsOpen<BankPopup>());
        game.Get<PopupManager>().HideActivePopup();
        game.Seconds(1);

        game.Get<InventoryManager>().SetValue(ExchangeType.Score, Coin, 800);
        // The button's label needs time to turn from the shortage back into the price.
        game.Seconds(1);
        Assert.Equal("700", Price());
        game.Tap("CreateButton");
        game.RunUntil(() => Popup<ClanPopup>(game) != null);
        Assert.Equal((100, "Odd Socks"), (game.Count(ExchangeType.Score, Coin), game.Get<ClanManager>().CachedClanData!.Name));
        // They ask for no more than they have themselves
        Assert.Equal(game.Get<LevelManager>().GetLevel(), game.Get<ClanManager>().CachedClanData!.RequiredLevel);
        // The reward brings 100 coins, so that 200 are there before the changes begin.
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);

        // Three changes that must cost nothing: a description, a name that looks the same, and a
        // name that was emptied and then put back. The second goes through the paid button and is
        // free all the same.
        Change(game, form => form.DescriptionInputField.Text = "Bring one. Find another.", "UpdateButton");
        Change(game, form => form.NameInputField.Text += "\u00a0", "PaidUpdateButton"); // nobody would see a difference
        Change(game, form =>
        {
            form.NameInputField.Focus();
            form.NameInputField.Text = "";
            form.NameInputField.OnDeselect(); // without a name it keeps the one that it has
        }, "UpdateButton");
        // 100 left after founding and 100 from the reward. Had one of the three changes been
        // charged, 50 would be missing.
        Assert.Equal(200, game.Count(ExchangeType.Score, Coin));
        // The first name that really differs, so 200 - 50 = 150.
        Change(game, form => form.NameInputField.Text = "Odder Socks", "PaidUpdateButton");
        Assert.Equal((150, "Odder Socks"), (game.Count(ExchangeType.Score, Coin), game.Get<ClanManager>().CachedClanData!.Name));
        Assert.Empty(game.Errors);

        static string Price() => Scenes.All<ClanCreateTab>().Single().CreateButton.Face().Label.Text;
    }

    /// <summary>The clan service has limits of its own.</summary>
    [Fact]
    public void The_longest_name_and_the_last_emblem_are_taken()
    {
        using var game = NewNeighbour.Start();
        FillInForm(game, coins: 700);
        var name = Scenes.All<ClanForm>().Single().NameInputField;
        // As long as the field allows, to show that the service takes what the form takes.
        name.Text = new string('M', name.CharacterLimit);
        Scenes.All<ClanForm>().Single().SetEmblem(ClanEmblemData.Create(9, 5)); // a newer game may have more frames
        game.Tap("EmblemButton");
        game.Seconds(1);
        var choice = Popup<ClanEmblemEditPopup>(game)!;
        // Frame 9 doesn't exist here, so the choice falls back to 1, while icon 5 is known and
        // stays chosen.
        Assert.Equal([1, 5], choice.Items.Where(item => item.Card.Sprite!.Name == "card-chosen").Select(item => item.Id));
        var tried = 0;
        game.Get<SignalBus>().Subscribe<ClanEmblemChangedSignal>(_ => tried++);
        // The highest id of each part is tried, one frame and one icon, which makes two signals.
        foreach (var samples in choice.Items.GroupBy(item => item.Part)) samples.MaxBy(item => item.Id)!.Button.OnSubmit();
        Assert.Equal(2, tried);
        choice.AcceptButton!.OnSubmit();
        game.Seconds(1);
        game.Tap("CreateButton");
        game.RunUntil(() => game.Get<ClanManager>().HasClan);
        var clan = game.Get<ClanManager>().CachedClanData!;
        var emblem = clan.GetEmblem<ClanEmblemData>();
        // The last ids equal the number of frames and icons, so the choice offers no part that the
        // service would refuse.
        Assert.Equal((name.CharacterLimit, ClanConstants.EmblemFramePartCount, ClanConstants.EmblemIconPartCount),
            (clan.Name!.Length, emblem.GetEmblemPart(ClanEmblemData.Part.bg), emblem.GetEmblemPart(ClanEmblemData.Part.icon)));
    }

    [Fact]
    public void Who_has_just_moved_in_has_a_face_of_their_own()
    {
        using var game = NewNeighbour.Start();
        FillInForm(game, coins: 700);
        game.Tap("CreateButton");
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        Popup<ClanPopup>(game)!.Tabs.Chosen = (int)ClanTab.Chat;
        // A row with a button belongs to somebody else, so this waits until a neighbour has
        // spoken.
        game.RunUntil(() => Rows<ClanChatItem>().Exists(row => row.Button != null), 600);
        game.Seconds(1);
        // This one avatar is set up again for each person below, so the pictures are compared in
        // the same place.
        var newcomer = Rows<ClanChatItem>().First(row => row.Button != null).Avatar;
        var his = newcomer.AvatarImage.Sprite;
        newcomer.Init(game.Get<UserManager>().GetWispAppUID());
        game.Seconds(1);
        var own = newcomer.AvatarImage.Sprite;
        newcomer.Init("999999.brindlecove"); // nothing is known of them
        game.Seconds(1);
        Assert.Equal(3, new[] { his, own, newcomer.AvatarImage.Sprite }.Distinct().Count());
        // Back to the player's own face first. If the unknown avatar number 9999 changed nothing,
        // this face would stay and the last check would fail.
        newcomer.Init(game.Get<UserManager>().GetWispAppUID());
        game.Seconds(1);
        game.Get<IProfileManager>().UpdateAvatarInfo("999998.brindlecove", 9999, null, Timestamp.GetServerTimeInSeconds(), 0);
        newcomer.Init("999998.brindlecove"); // their game is newer, and has more faces
        game.Seconds(1);
        Assert.NotEqual(own, newcomer.AvatarImage.Sprite);
        Assert.Empty(game.Errors);
    }

    /// <summary>The clan service keeps what it has granted.</summary>
    [Fact]
    public void A_clan_and_its_name_are_paid_for_even_if_the_game_ends_at_once()
    {
        // 800 coins pay for both: 100 are left after founding and 50 after the new name.
        using var game = NewNeighbour.Start();
        FillInForm(game, coins: 800);
        PayAndKill("CreateButton", 100);

        game.RunUntil(() => game.Get<ClanManager>().HasClan);
        game.Get<PopupManager>().Show(new PopupData(nameof(ClanEditPopup)));
        game.Seconds(1);
        Popup<ClanEditPopup>(game)!.Form.NameInputField.Text = "Odder Socks";
        PayAndKill("PaidUpdateButton", 50);
        game.RunUntil(() => game.Get<ClanManager>().CachedClanData?.Name == "Odder Socks");

        // Kills the game two frames after the coins were taken. The count after the kill shows
        // that the payment was already saved, and the callers then check that the service has
        // granted its part.
        void PayAndKill(string button, int coinsLeft)
        {
            game.Tap(button);
            game.RunUntil(() => game.Count(ExchangeType.Score, Coin) == coinsLeft);
            game.Frames(2);
            game.Kill();
            Assert.Equal(coinsLeft, game.Count(ExchangeType.Score, Coin));
        }
    }

    /// <summary>
    /// In the first case the service carries out the request and its answer is lost, so the clan
    /// exists and has to be paid for. In the second the request never arrives, so there is no clan
    /// and all 800 coins must remain.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)] // the question got lost, not the answer
    public void What_the_clan_service_has_granted_is_paid_for_even_if_nobody_heard_of_it(bool isGranted)
    {
        var (backend, isCutOff) = (default(BackendInMemory), false);
        using var game = NewNeighbour.Start(options =>
        {
            // Made once and handed out again if the game asks for it anew, so that what the
            // service has granted outlives a kill.
            options.Backend = (clock, own) => backend ??= new(clock, own);
            options.Interceptor = request =>
            {
                // While cut off, requests fail for the game in both cases. Only with isGranted
                // does the backend still carry them out.
                if (isCutOff && isGranted) backend!.Answer(request);
                return isCutOff ? OrderlyHttp.Unreachable : null;
            };
        });
        using var _ = backend;
        FillInForm(game, coins: 800);
        AskAndKill("CreateButton");
        Assert.Equal((isGranted, isGranted ? 100 : 800), (game.Get<ClanManager>().HasClan, game.Count(ExchangeType.Score, Coin)));
        if (!isGranted) return;

        game.Get<PopupManager>().Show(new PopupData(nameof(ClanEditPopup)));
        game.Seconds(1);
        Popup<ClanEditPopup>(game)!.Form.NameInputField.Text = "Odder Socks";
        // With 20 coins the 50 for the name can't be taken. After the restart the new name is
        // there, the 20 are untouched, and the price is still owed.
        AskAndKill("PaidUpdateButton", coinsLeft: 20);
        Assert.Equal(("Odder Socks", 20), (game.Get<ClanManager>().CachedClanData!.Name, game.Count(ExchangeType.Score, Coin)));
        Keep(game, 100); // until they have some again, they owe it
        // The first start takes the 50 from the 100. The second is there to show that the debt is
        // gone: charged twice, the player would have nothing.
        for (var starts = 0; starts < 2; starts++) KillAndWait();
        Assert.Equal(50, game.Count(ExchangeType.Score, Coin));

        // Sends the request while cut off, then restarts with the connection back. The coins are
        // changed before that, so the game finds the smaller sum when it settles.
        void AskAndKill(string button, int? coinsLeft = null)
        {
            isCutOff = true;
            game.Tap(button);
            game.Seconds(2);
            if (coinsLeft is { } coins) Keep(game, coins); // they have spent the others meanwhile
            isCutOff = false;
            KillAndWait();
        }

        // Waiting until the service is ready and a second more leaves time for the start to find
        // out what was granted and to collect the price.
        void KillAndWait()
        {
            game.Kill();
            game.RunUntil(() => game.Get<ClanManager>().ServiceState == ServiceState.Ready);
            game.Seconds(1);
        }
    }

    [Fact]
    public void Whoever_still_owes_the_price_of_their_clan_owes_it_under_another_name_too()
    {
        using var game = NewNeighbour.Start();
        FillInForm(game, coins: 700);
        // A slow answer leaves time to take the coins away between the question and the grant.
        game.Loop.Http.FramesUnderWay = 60;
        game.Tap("CreateButton");
        Keep(game, 0); // they have spent them before the answer comes
        game.Loop.Http.FramesUnderWay = 1;
        game.RunUntil(() => Popup<RewardPopup>(game) != null);
        Popup<RewardPopup>(game)!.OnClaimButtonClick();
        game.Seconds(3);

        // Enough for the new name but not for the 700 still owed, so just 50 go. Setting the sum
        // here also makes the reward claimed above irrelevant.
        Keep(game, 300);
        Change(game, form => form.NameInputField.Text = "Odder Socks", "PaidUpdateButton");
        Assert.Equal(250, game.Count(ExchangeType.Score, Coin));
        Keep(game, 750);
        // 750 - 700 = 50 after two starts: the debt has survived the change of name, and is
        // collected once.
        for (var starts = 0; starts < 2; starts++)
        {
            game.Kill();
            game.RunUntil(() => game.Clans.ServiceState == ServiceState.Ready);
            game.Seconds(1);
        }
        Assert.Equal(50, game.Count(ExchangeType.Score, Coin));
    }
}
