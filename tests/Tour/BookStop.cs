/*
 * Leads one game per language through the harbour book, the choice between two saves, and the
 * gifts of friends, with a picture at each step. Popups that can be built from plain data go
 * through album.Show, with Book and Save supplying invented players; states behind a button are
 * reached by pressing it and letting time run. The steps share one running game, so their order
 * matters: the new page must be chosen and the friends loaded before the parcels, whose senders
 * are read from the friend list.
 */
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.BookService;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Accounts.Book;
using BrindleCove.Game.Company.Friends;
using BrindleCove.Game.Company.Friends.Gifts.Popup;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Popup;
using BrindleCove.Game.Live.Islands.Popup;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>The harbour book with all that it asks, and what friends send, in two languages and sizes.</summary>
public sealed class BookStop : ITourStop
{
    private const long LastWeek = 604_800;

    /// <summary>
    /// Book takes the first so many of these and Save picks one by index, so the order decides who
    /// appears where. The first is also the name given to every book.
    /// </summary>
    private static readonly (string Name, int Level, int Face)[] Players =
        [("Juno", 14, 511), ("Hazel", 31, 514), ("Wilhelmina Butterblume", 6, 515), ("Tobo", 102, 516)];

    public int Order => 346;

    public void Visit(Album album)
    {
        Visit(album, (1920, 1080), "en");
        Visit(album, (1024, 768), "de");
    }

    private static void Visit(Album album, (int, int) size, string language)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.Level) = (size, "Base", 14));
        game.TapTitleAway();
        game.Get<LocalizationManager>().ChangeLanguage(language);
        game.Get<IProfileManager>().ChangeUsername("Juno");
        album.Show(game, $"book-settings-{language}", new SettingsPopupData());
        album.Show(game, $"book-advice-{language}", new PopupData(nameof(SaveProgressPopup)));
        // From an empty book to a full one: 4 equals the limit that Book sets in most, and also
        // the number of Players, so a larger count would add no further page.
        foreach (var count in (int[])[0, 1, 3, 4]) album.Show(game, $"book-{count}-{language}", Book(count));

        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.OpenHarbourBook().LaterButton.OnSubmit();
        game.Seconds(1);
        album.Add(game, $"book-later-{language}");
        game.Get<PopupManager>().HideActivePopups();
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.OpenHarbourBook().NewPageButton.OnSubmit();
        // The friends arrive some time after the button is pressed. A null list or any count but
        // five keeps the wait going, and so does one friend whose common data is not loaded, so
        // the picture and the senders below never catch a half-filled list.
        game.RunUntil(() => game.Get<IFriendManager>().GetAllFriends() is { Count: 5 } friends
            && friends.All(friend => friend.IsCommonLoaded));
        album.Add(game, $"book-linked-{language}");

        foreach (var type in Enum.GetValues<SelectionPopUpTypes>())
        {
            // Each kind of selection is pictured twice, first as it opens and then after the cloud
            // button is pressed, with Juno's save set against Hazel's.
            album.Show(game, $"book-{type}-{language}",
                new UserSelectionPopupData(Save(0), Save(1), VendorType.ggs, type, _ => { }, null));
            Scenes.First<DataSelectionPopup>()!.ChooseCloudButton.OnSubmit();
            game.Seconds(1);
            album.Add(game, $"book-{type}-other-{language}");
        }
        album.Show(game, $"book-found-{language}", new UserCloudDataFoundPopupData(Save(2), () => { }));

        string[] senders = [.. game.Get<IFriendManager>().GetAllFriends().Select(friend => friend.Id)];
        int[] gifts = [1200, 1210, 4740, 40, 810];
        // Only the gifts are cut to the count: 1 keeps item 1200 alone, 5 keeps them all. The
        // senders stay the full list both times.
        foreach (var count in (int[])[1, 5])
        {
            album.Show(game, $"parcel-{count}-{language}", new GiftParcelPopupData
            {
                TranslationKey = "Social_Reward_Popup_Title",
                Promises = PromisedReward.Kept(gifts.Take(count).Select(item => new ExchangeData(ExchangeType.ResourceItem, item, 1))),
                Senders = senders,
            });
        }
        // The purse is given five of item 40 first, so there is something to send when the popup
        // offers one of them.
        game.Get<InventoryManager>().SetValue(ExchangeType.ResourceItem, 40, 5);
        album.Show(game, $"send-{language}", new SendSocialGiftPopupData(new ExchangeData(ExchangeType.ResourceItem, 40, 1)));
        Scenes.First<SocialFriendTabItem>()!.GreenButton.OnSubmit();
        game.Seconds(1);
        album.Add(game, $"sent-{language}");
        album.Show(game, $"wave-{language}", new UntrackableInviteFriendsPopupData());

        // The game is closed for a second and not entered again, which leaves it at the title;
        // PlayerButton tells when that is ready.
        game.CloseFor(1, enters: false);
        game.RunUntil(() => game.IsShown("PlayerButton"), maxSeconds: 60);
        game.Seconds(1);
        album.Add(game, $"book-title-{language}");
    }

    /// <summary>
    /// Each page was opened a week before the one ahead of it: with count 3, Juno's is from now,
    /// Hazel's from 604,800 seconds ago and Wilhelmina's from 1,209,600. The details pass through
    /// JSON text and back, so data holds a parsed tree and not the anonymous object.
    /// </summary>
    private static HarbourBookPopupData Book(int count) => new(
        new()
        {
            most = 4,
            pages =
            [
                .. Players.Take(count).Select((player, i) => new BookPage
                {
                    id = player.Name,
                    opened = Timestamp.GetServerTimeInSeconds() - (i * LastWeek),
                    data = Json.toObject(Json.toJson(new { na = player.Name, l = player.Level, aid = player.Face })),
                }),
            ],
        }, Players[0].Name, _ => { }, () => { });

    /// <summary>
    /// The index must lie within Players. Only name, level and face differ between two saves; the
    /// inventory is the same for each.
    /// </summary>
    private static Dictionary<string, SerializableData> Save(int player) => new()
    {
        [WispDataConstants.WISPDATA_KEYWORD_COMMON] = new WispCommonData
        {
            Name = Players[player].Name,
            Level = Players[player].Level,
            AvatarId = Players[player].Face,
        },
        [WispDataConstants.WISPDATA_KEYWORD_INVENTORY] = new WispInventoryData { Score = { ["1"] = 12_900, ["2"] = 140 } },
    };
}
