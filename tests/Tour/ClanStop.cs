using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Company.Clans.Popup.Home;
using BrindleCove.Game.Company.Clans.Popup.Members;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Support;

namespace BrindleCove.Tour;

/// <summary>From the invitation to a week among neighbours, in two languages and sizes.</summary>
public sealed class ClanStop : ITourStop
{
    public int Order => 350;

    public void Visit(Album album)
    {
        Visit(album, (1920, 1080), "en");
        Visit(album, (1024, 768), "de");
    }

    private static void Visit(Album album, (int, int) size, string language)
    {
        using var game = TestGame.Start(options => (options.Picture, options.Island, options.Level, options.IsInvited) = (size, "Base", 14, true));
        game.Get<LocalizationManager>().ChangeLanguage(language);
        game.Get<IProfileManager>().ChangeUsername("Juno");
        game.Seconds(2);
        album.Add(game, $"clan-invitation-{language}");
        game.Get<PopupManager>().CurrentPopup!.AcceptButton!.OnSubmit();
        game.Seconds(2);
        album.Add(game, $"clan-search-{language}");
        var tabs = game.Get<PopupManager>().GetActivePopup<Game.Company.Clans.Popup.Search.ClanEnterPopup>()!.Tabs;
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
        game.TapIn(Scenes.All<RectTransform>().First(rect => rect.Object.Name.StartsWith("Clan ", StringComparison.Ordinal) && rect.Object.ActiveInHierarchy).Object.Name, "JoinButton");
        game.Seconds(3);
        album.Add(game, $"clan-basket-{language}");
        game.Get<PopupManager>().CurrentPopup!.AcceptButton!.OnSubmit();
        game.Seconds(2);
        album.Add(game, $"clan-chat-{language}");
        game.Tap("RequestButton");
        game.Seconds(100);
        album.Add(game, $"clan-chat-asked-{language}");
        var popup = game.Get<PopupManager>().GetActivePopup<ClanPopup>()!;
        popup.Tabs.Chosen = 1;
        game.Seconds(1);
        album.Add(game, $"clan-members-{language}");
        game.Tap("EditMember");
        game.Seconds(1);
        album.Add(game, $"clan-menu-{language}");
        game.Press(Key.Escape);
        popup.Tabs.Chosen = 2;
        game.Seconds(2);
        album.Add(game, $"clan-board-{language}");
        Show(album, game, $"clan-info-{language}", new ClanClubInfoPopupData(game.Get<ClanManager>().CachedClanData!));
        Show(album, game, $"clan-rules-{language}", new PopupData(nameof(ClanGeneralInfoPopup)));
        Show(album, game, $"clan-nobody-{language}", new PopupData(nameof(ClanNotAvailablePopup)));
        Show(album, game, $"clan-wait-{language}", new PopupData(nameof(ClanLoadPopup)));
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        album.Add(game, $"clan-button-{language}");
    }

    private static void Show(Album album, TestGame game, string name, BasePopupData window)
    {
        game.Get<PopupManager>().HideActivePopups();
        game.Seconds(1);
        game.Get<PopupManager>().Show(window);
        game.Seconds(1);
        album.Add(game, name);
    }
}
