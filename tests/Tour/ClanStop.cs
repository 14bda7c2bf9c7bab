/*
 * Plays two stories about clans, each in two games. Visit follows a player who is invited, looks
 * around, joins a clan, asks for something, reads its pages and comes back later to the news; Rule
 * follows one who founds a clan, accepts the requests to join and edits it. The steps run on one
 * shared game and build on each other: the members, board and info pages need the clan joined
 * before, and the requests need time away after the founding. Popups are hidden after each
 * absence, so that only the one asked for is in the picture.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Board;
using BrindleCove.Game.Company.Clans.News;
using BrindleCove.Game.Company.Clans.Popup.Forms;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Popup.Search;
using BrindleCove.Game.Company.Clans.Popup.Talk;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Economy.Rewards.Popup;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>From the invitation to a week among neighbours, in two languages and sizes.</summary>
public sealed class ClanStop : ITourStop
{
    /// <summary>Neighbours speak the player's language as soon as the backend knows it.</summary>
    private const int SecondsToCloud = 90;

    public int Order => 350;

    public void Visit(Album album)
    {
        Visit(album, (1920, 1080), "en");
        Visit(album, (1024, 768), "de");
        Rule(album, (1920, 1080), "en");
        Rule(album, (1280, 720), "de");
    }

    private static void Visit(Album album, (int, int) size, string language)
    {
        using var game =
            TestGame.Start(options =>
                (options.Picture, options.Island, options.Level, options.IsInvited, options.WantsCompany) = (size, "Base", 14, true, true));
        game.Get<LocalizationManager>().ChangeLanguage(language);
        game.Get<IProfileManager>().ChangeUsername("Juno");
        // The invitation is expected to come up by itself during this wait, as nothing here opens
        // it; the accept button below belongs to it.
        game.Seconds(SecondsToCloud);
        album.Add(game, $"clan-invitation-{language}");
        game.Get<PopupManager>().CurrentPopup!.AcceptButton!.OnSubmit();
        game.Seconds(2);
        album.Add(game, $"clan-search-{language}");
        // The tabs are kept in a variable because the same popup is used again, at tab 0, once the
        // emblem popup on top of it has been hidden.
        var tabs = game.Get<PopupManager>().GetActivePopup<ClanEnterPopup>()!.Tabs;
        tabs.Chosen = 1;
        game.Seconds(1);
        album.Add(game, $"clan-create-{language}");
        game.Tap("EmblemButton");
        game.Seconds(1);
        album.Add(game, $"clan-emblem-{language}");
        game.Get<PopupManager>().HideActivePopup();
        game.Seconds(1);
        tabs.Chosen = 0;
        game.Seconds(1);
        game.Tap("PeakButton");
        game.Seconds(1);
        album.Add(game, $"clan-peek-{language}");
        game.Get<PopupManager>().HideActivePopup();
        game.Seconds(1);
        // The clans in the list are told apart by objects whose names start with "Clan ". Only one
        // that is active in the hierarchy will do, since a hidden one can't be tapped, and First
        // throws if there is none.
        game.TapIn(Scenes.All<RectTransform>().First(rect => rect.Object.Name.StartsWith("Clan ", StringComparison.Ordinal)
            && rect.Object.ActiveInHierarchy).Object.Name, "JoinButton");
        game.Seconds(3);
        album.Add(game, $"clan-basket-{language}");
        // The basket is a popup of its own, and accepting it leads on to the chat.
        game.Get<PopupManager>().CurrentPopup!.AcceptButton!.OnSubmit();
        game.Seconds(2);
        album.Add(game, $"clan-chat-{language}");
        game.Tap("RequestButton");
        // The request is given 100 seconds, so the second chat picture shows what has happened
        // since.
        game.Seconds(100);
        album.Add(game, $"clan-chat-asked-{language}");
        var popup = game.Get<PopupManager>().GetActivePopup<ClanPopup>()!;
        popup.Tabs.Chosen = 1;
        game.Seconds(1);
        album.Add(game, $"clan-members-{language}");
        game.Tap("EditMember");
        game.Seconds(1);
        album.Add(game, $"clan-menu-{language}");
        // The member's menu has to be closed before the tab changes, or it would stay over the
        // board.
        game.Press(Key.Escape);
        popup.Tabs.Chosen = 2;
        game.Seconds(2);
        album.Add(game, $"clan-board-{language}");
        // The cached data must not be null here, which is why this comes after joining.
        album.Show(game, $"clan-info-{language}", new ClanClubInfoPopupData(game.Get<ClanManager>().CachedClanData!));
        album.Show(game, $"clan-leave-{language}",
            new ClanMemberLeaveConfirmationData("ui.popup.clan.confirmation.leave.message", () => { }));
        album.Show(game, $"clan-rules-{language}", new PopupData(nameof(ClanGeneralInfoPopup)));
        album.Show(game, $"clan-nobody-{language}", new PopupData(nameof(ClanNotAvailablePopup)));
        album.Show(game, $"clan-wait-{language}", new PopupData(nameof(ClanLoadPopup)));
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        album.Add(game, $"clan-button-{language}");
        // The reward is sent first and given five seconds, and only then is the board's gift
        // handed out: 40 energy, 2 gems and one decoration, in the window that ClanBoardGifts
        // names.
        game.Get<ClanRewardableActionManager>().DebugSendReward();
        game.Seconds(5);
        game.Get<RewardGiver>().Give(
            [new(ExchangeType.Score, ScoreType.Energy, 40), new(ExchangeType.Score, ScoreType.Gem, 2),
                new(ExchangeType.DecorationItem, 2301, 1)],
            LogConstants.CLAN, "clan.board.reward", window: ClanBoardGifts.Window);
        game.Seconds(3);
        album.Add(game, $"clan-share-{language}");
        game.Get<PopupManager>().HideActivePopups();
        // A bit over 22 hours away (80,000 seconds), so that there is news to read on the return.
        game.CloseFor(80_000);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(new ClanPopupData());
        game.Seconds(2);
        album.Add(game, $"clan-news-{language}");
    }

    /// <summary>A clan of one's own, by request, and a day in it.</summary>
    private static void Rule(Album album, (int, int) size, string language)
    {
        // Unlike in Visit, nobody invites this player, so the form is opened directly.
        using var game = TestGame.Start(options =>
            (options.Picture, options.Island, options.Level, options.WantsCompany) = (size, "Base", 16, true));
        game.Get<LocalizationManager>().ChangeLanguage(language);
        game.Get<IProfileManager>().ChangeUsername("Juno");
        // The purse is filled before the form opens, so that the founding can be paid for.
        game.Get<InventoryManager>().SetValue(ExchangeType.Score, ScoreType.Coin, 2000);
        game.Get<PopupManager>().Show(new ClanEnterPopupData(joinTabEnabled: false));
        game.Seconds(1);
        // Single throws unless exactly one form exists, so no other popup with such a form may be
        // around at this point.
        Scenes.All<ClanForm>().Single().NameInputField.Text = "Odd Socks";
        Scenes.All<ClanForm>().Single().DescriptionInputField.Text = "Bring one. Find another.";
        game.Tap("More");
        game.Tap("CreateButton");
        // The founding takes an unknown time, so the wait is for its reward popup and not for a
        // number of seconds. The reward is claimed before the rest is hidden.
        game.RunUntil(() => game.Get<PopupManager>().GetActivePopup<RewardPopup>() != null);
        game.Get<PopupManager>().GetActivePopup<RewardPopup>()!.OnClaimButtonClick();
        game.Get<PopupManager>().HideActivePopups();
        // About 11 hours away (40,000 seconds), in which neighbours can ask to join.
        game.CloseFor(40_000);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(new ClanPopupData(ClanTab.Members));
        game.Seconds(2);
        album.Add(game, $"clan-own-{language}");
        game.Tap("clan.members.requests");
        game.Seconds(1);
        album.Add(game, $"clan-requests-{language}");
        // Requests are accepted one by one until no button is left, so their number needn't be
        // known. The loop ends only because each tap takes a request off the list; the two seconds
        // let the list catch up before the next look.
        while (game.IsShown("AcceptButton"))
        {
            game.Tap("AcceptButton");
            game.Seconds(2);
        }
        album.Add(game, $"clan-requests-none-{language}");
        // The requests are empty by now, so the list of members has to be chosen again before one
        // of them can be edited.
        game.Tap("clan.members.living");
        game.Seconds(1);
        game.Tap("EditMember");
        game.Seconds(1);
        album.Add(game, $"clan-rights-{language}");
        game.Press(Key.Escape);
        game.Tap("EditButton");
        game.Seconds(1);
        // The new name is only typed for the picture; the popups are hidden next, without a tap on
        // any button that would keep it.
        Scenes.All<ClanForm>().Single().NameInputField.Text = "Odder Socks";
        game.Seconds(1);
        album.Add(game, $"clan-edit-{language}");
        game.Get<PopupManager>().HideActivePopups();
        game.CloseFor(86_400);
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(new ClanPopupData());
        game.Seconds(2);
        album.Add(game, $"clan-day-{language}");
        // After a day the chat may hold no item to tap. The picture is taken either way, and then
        // simply shows the chat as it is.
        if (game.IsShown(nameof(ClanChatItem))) game.Tap(nameof(ClanChatItem));
        game.Seconds(1);
        album.Add(game, $"clan-mute-{language}");
    }
}
