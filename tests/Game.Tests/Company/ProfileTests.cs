/*
 * Checks how a player's name and avatar are chosen, kept and shown, and how news of other players'
 * avatars is taken in. Apart from the table of names, the tests start a TestGame, fetch managers
 * from it, and either call these directly or play through the popups with taps and keys. The waits
 * between steps give popups and views time to catch up before the next look at them. A choice in
 * the edit popup stays pending until AcceptButton is submitted, so several tests compare what the
 * popup shows with what the profile manager holds.
 */
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Profile;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Hud.Popup;

namespace BrindleCove.Game.Tests.Company;

/// <summary>The player's name and face, and the faces of others.</summary>
public sealed class ProfileTests
{
    /// <summary>
    /// Can be accepted in the popup at level 14, where the tests need a face that the player may
    /// wear.
    /// </summary>
    private const int Keeper = 511;
    /// <summary>
    /// Not yet bought at level 14, so a tap on it brings up the bubble instead of a face to wear.
    /// Level 16 together with GiveMissingAvatars makes it the player's.
    /// </summary>
    private const int Puffin = 512;

    [Theory]
    [InlineData(null, UsernameValidityResponseType.Empty)]
    [InlineData("", UsernameValidityResponseType.Empty)]
    [InlineData("   ", UsernameValidityResponseType.Whitespace)]
    [InlineData("\u200B\u200D", UsernameValidityResponseType.Whitespace)] // nobody would see it
    [InlineData("\uFE0F", UsernameValidityResponseType.Whitespace)]
    [InlineData("\u3164 \U000E0101", UsernameValidityResponseType.Whitespace)]
    [InlineData("\u2764\uFE0F", UsernameValidityResponseType.Success)] // a heart in colour
    [InlineData("default.name", UsernameValidityResponseType.Reserved)]
    [InlineData("AdMin", UsernameValidityResponseType.Reserved)]
    [InlineData("Admin2", UsernameValidityResponseType.Success)]
    [InlineData("Juno", UsernameValidityResponseType.NoChange)]
    [InlineData(" Juno", UsernameValidityResponseType.Success)]
    public void What_can_be_a_name(string? name, UsernameValidityResponseType answer) =>
        Assert.Equal(answer, UsernameValidityChecker.IsUsernameValid(name, "Juno"));

    [Fact]
    public void No_name_turns_a_sentence_round_or_fills_a_window()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var profile = game.Get<ProfileManager>();
        // U+202E would make the text after it run from right to left. The name is accepted, and
        // the shown form has a space in its place, both alone and inside a localized sentence.
        Assert.True(profile.ChangeUsername("Ju\u202Eno"));
        Assert.Equal("Ju no", profile.GetShownName());
        Assert.StartsWith("You're still Ju no.", game.Get<LocalizationManager>().GetLocalizedString("profile.name.lost"),
            StringComparison.Ordinal);
        // Somebody else's name may come in at any length, here 300 wide letters. The shown form
        // has to be cut to at most 30 characters, but not below what a player may choose for
        // themselves.
        Assert.InRange(profile.NameOf(new() { Name = new('W', 300) }).Length, UsernameValidityChecker.LongestName, 30);
    }

    [Fact]
    public void Whoever_likes_the_game_finds_the_page_that_takes_opinions()
    {
        const string Page = "https://example.org/cove";
        // The page comes from a setting, so the test can put its own address there and look for
        // exactly that one among the opened ones.
        using var game = TestGame.Start(options => (options.Island, options.Settings["storeUrlGgl"]) = ("Base", Page));
        game.Get<PopupManager>().Show(new SettingsPopupData());
        game.Seconds(1);
        game.Tap("RateUsButton");
        Assert.Equal([Page], game.Loop.Window.OpenedUrls);
    }

    [Fact]
    public void A_face_and_a_name_hold_once_the_player_says_so()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        var profile = game.Get<IProfileManager>();
        var worn = profile.GetAvatarType();
        // The starting point for what follows: the name is still to be chosen, the worn face is
        // owned, and Puffin is not.
        Assert.True(profile.ShouldChangeName() && profile.IsAvatarBought(worn) && !profile.IsAvatarBought(Puffin));

        game.Tap("ProfileButton");
        game.Seconds(1);
        // First a face that isn't owned, then one that is. Neither tap may change the worn face,
        // because nothing has been accepted yet.
        game.Tap($"Avatar_{Puffin}");
        game.Seconds(1);
        game.Tap($"Avatar_{Keeper}");
        game.Seconds(1);
        Assert.Equal(worn, profile.GetAvatarType());
        // Single also fails when two faces carry the tick or none does. The tick has to stay on
        // the worn face while Keeper is merely selected.
        var ticked = Scenes.All<ProfileAvatarItemView>().Single(face => face.InUseIconGo.ActiveInHierarchy);
        Assert.Equal($"Avatar_{worn}", ticked.Object.Name);
        Assert.Equal("Gray", ticked.InUseIconGo.Get<Image>()!.Material?.Name); // another is chosen
        var popup = (ProfileEditPopup)game.Get<PopupManager>().CurrentPopup!;
        // Indices run from 0 to count - 1, so count itself is the first one that must be refused.
        var count = popup.EditProfileScrollView.Items.Count;
        Assert.Equal($"Selected index {count} is bigger than size of profile avatar itemViews {count}",
            Assert.Throws<InvalidOperationException>(() => popup.OnAvatarSelected(count)).Message);
        // Name and face are accepted together or not at all. Keeper is still selected here, but a
        // refused name must leave the worn face as it was, keep the name unchosen and give the
        // reason in the remark.
        foreach (var (name,
            reason) in (Dictionary<string, string>)new() { ["admin"] = "That name can't be yours.", ["  "] = "It needs a name." })
        {
            popup.Name.Field.Text = name;
            popup.AcceptButton!.OnSubmit();
            game.Seconds(1);
            Assert.Equal((worn, true, reason), (profile.GetAvatarType(), profile.ShouldChangeName(), popup.Name.Remark.GetText()));
        }
        // The field is emptied first, because the next text is typed through the keyboard and has
        // to pass the field's filter. That drops angle and square brackets: "<b>" leaves "b",
        // "Ju[[no]]" leaves "Juno" and "</b>" leaves "/b".
        popup.Name.Field.Text = "";
        game.Type("<b>Ju[[no]]</b>");
        Assert.Equal("bJuno/b", popup.Name.Field.Text);
        // The spaces around the name are gone once it is accepted, and the face chosen earlier is
        // taken along with it.
        popup.Name.Field.Text = " Juno ";
        popup.AcceptButton!.OnSubmit();
        game.Seconds(1);
        Assert.Equal((Keeper, "Juno"), (profile.GetAvatarType(), profile.GetUsername()));

        // After the restart the manager is fetched anew, so that the values come from what was
        // saved and not from the object used before.
        game.CloseFor(60);
        profile = game.Get<IProfileManager>();
        Assert.Equal((Keeper, "Juno"), (profile.GetAvatarType(), profile.GetShownName()));
        Assert.Equal("Juno", game.Get<DataManager>().GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)!.Name);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void What_is_said_about_a_face_does_not_stay_when_the_wheel_takes_the_face_away()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        game.Tap("ProfileButton");
        game.Seconds(1);
        game.Tap($"Avatar_{Puffin}");
        game.Seconds(1);
        var popup = (ProfileEditPopup)game.Get<PopupManager>().CurrentPopup!;
        // Whether the bubble takes touches stands for whether it is up. This check makes sure
        // there is something for the wheel to remove.
        Assert.True(popup.Bubble.CanvasGroup.BlocksTouches);
        var faces = popup.EditProfileScrollView;
        // Turns the wheel towards the farther end, so that the list has room to move: -1 with Y at
        // 0.8, 1 with Y at 0.5 or below.
        var notches = faces.NormalizedPosition.Y > 0.5f ? -1 : 1;
        game.Loop.Window.Report(new PlatformEvent.Wheel(new(0, notches), UIUtils.GetWorldRect(faces.RectTransform).Center));
        game.Frames(2);
        Assert.False(popup.Bubble.CanvasGroup.BlocksTouches);
    }

    /// <summary>The first click moves the row of the face to the middle.</summary>
    [Fact]
    public void A_double_click_chooses_the_face_that_was_clicked()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        var profile = game.Get<IProfileManager>();
        // Gives the player a known face to start with, which must be replaced by the clicked one.
        profile.ChangeAvatar(Keeper);
        game.Tap("ProfileButton");
        game.Seconds(1);
        var popup = game.Get<PopupManager>().GetActivePopup<ProfileEditPopup>()!;
        var faces = popup.EditProfileScrollView;
        // A face below the first row, as its row has to move when clicked. With 4 lanes, for
        // example, this is cell 5: counted from 0, the second one in the second row.
        var face = faces.CellOf(faces.Lanes + 1)!;
        // Both are read before the first tap. Afterwards the list moves, and another face may lie
        // at this place.
        var (wanted, place) = (faces.Items[face.Index].AvatarInfo.Type, UIUtils.GetWorldRect(face.RectTransform).Center);
        game.Loop.Finger.Tap(place);
        // Short enough for the second tap to belong to the first. It lands on the same point of
        // the screen, so a list that chose whatever lies there now would end with the wrong face.
        game.Seconds(0.2f);
        game.Loop.Finger.Tap(place);
        game.Seconds(1);
        popup.AcceptButton!.OnSubmit();
        Assert.Equal(wanted, profile.GetAvatarType());
    }

    [Fact]
    public void After_a_refused_name_the_player_types_another_at_once()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        game.Get<PopupManager>().Show(new PopupData(nameof(NameEditPopup)));
        game.Seconds(1);
        game.Press(Key.Enter);
        Assert.Equal("It needs a name.", game.Get<PopupManager>().GetActivePopup<NameEditPopup>()!.Name.Remark.GetText());
        // No tap on the field comes before this, so the letters arrive only if the field kept the
        // focus after the refusal.
        game.Type("Juno");
        game.Press(Key.Enter);
        Assert.Equal("Juno", game.Get<IProfileManager>().GetUsername());
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("", 1)]
    [InlineData("Juno", 2)] // first they leave the field
    public void Escape_leads_back_from_the_name_to_the_settings(string typed, int presses)
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        var popups = game.Get<PopupManager>();
        popups.Show(new SettingsPopupData());
        game.Seconds(1);
        game.Tap("Player");
        game.Seconds(1);
        game.Type(typed);
        // The popup must still be open before each press and closed after the last. With "Juno"
        // typed, the first Escape leaves the field and the second closes the popup; with nothing
        // typed, one is enough.
        for (var left = presses; left > 0; left--)
        {
            Assert.True(popups.IsOpen<ProfileEditPopup>());
            game.Press(Key.Escape);
            game.Seconds(1);
        }

        Assert.Equal((false, true), (popups.IsOpen<ProfileEditPopup>(), popups.IsOpen<SettingsPopup>()));
    }

    /// <summary>Whoever comes to see their face hasn't asked for the keyboard.</summary>
    [Fact]
    public void The_pencil_in_the_settings_leads_right_into_the_name()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        var (profile, popups) = (game.Get<IProfileManager>(), game.Get<PopupManager>());
        game.Tap("ProfileButton");
        game.Seconds(1);
        Assert.False(popups.GetActivePopup<ProfileEditPopup>()!.Name.Field.IsFocused);
        game.Press(Key.Escape);
        game.Seconds(1);

        popups.Show(new SettingsPopupData());
        game.Seconds(1);
        game.Tap("Player");
        game.Seconds(1);
        var name = popups.GetActivePopup<ProfileEditPopup>()!.Name;
        // Typed without a tap into the field, so it must have the focus already. Of these 22
        // characters the field takes 20 and says why it stops; one Backspace leaves 19 and brings
        // the usual remark back.
        game.Type("Juno of the seven seas");
        Assert.Equal(("Juno of the seven se", "A name can't be any longer."), (name.Field.Text, name.Remark.GetText()));
        game.Press(Key.Backspace);
        Assert.Equal("Your name", name.Remark.GetText());
        game.Press(Key.Enter);
        game.Seconds(1);
        Assert.Equal(("Juno of the seven s", null), (profile.GetUsername(), popups.GetActivePopup<ProfileEditPopup>()));
        Assert.IsType<SettingsPopup>(popups.CurrentPopup);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_leaves_without_accepting_their_name_is_told_so()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        var (profile, popups, remark) = (game.Get<IProfileManager>(), game.Get<PopupManager>(), game.Get<TooltipComponent>());
        // Set through the manager, which keeps the brackets that the field would drop when typed.
        profile.ChangeUsername("<b>Juno");
        // Only a name that could have been meant seriously is worth a word: the unchanged one and
        // the blank one pass in silence. "Ada" comes last because its remark is read after the
        // loop.
        foreach (var (name, isTold) in new[] { ("<b>Juno", false), ("  ", false), ("Ada", true) })
        {
            game.Tap("ProfileButton");
            game.Seconds(1);
            popups.GetActivePopup<ProfileEditPopup>()!.Name.Field.Text = name;
            // A point at the left edge, halfway up, which lies beside the popup and closes it
            // without accepting.
            game.Loop.Finger.Tap(Screen.Size * new Vector2(0.02f, 0.5f));
            game.RunUntil(() => !popups.IsAnyPopupOpen());
            Assert.Equal((isTold, "<b>Juno"), (remark.IsShowing, profile.GetUsername()));
        }

        Assert.StartsWith("You're still ‹b>Juno.", remark.Text.Text, StringComparison.Ordinal); // no name is markup
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Levels_bring_new_faces_and_news_of_others_are_told_once()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        var profile = game.Get<IProfileManager>();
        game.Get<LevelManager>().SetLevel(16);
        Assert.False(profile.IsAvatarBought(Puffin));
        // Reaching the level isn't enough by itself; the faces that belong to it are handed out by
        // this call.
        profile.GiveMissingAvatars();
        Assert.True(profile.IsAvatarBought(Puffin));

        var told = new List<string>();
        game.Get<SignalBus>().Subscribe<UserAvatarChangedSignal>(signal => told.Add(signal.UserId));
        // The first news of this player is told. The next has the same face and -1, which changes
        // nothing, so not even its time of 200 is kept. The third has another face but the time
        // 50, older than 100, and is dropped. One signal and the first entry remain.
        profile.UpdateAvatarInfo("7.cove", Keeper, null, 100, 3);
        profile.UpdateAvatarInfo("7.cove", Keeper, null, 200, -1);
        profile.UpdateAvatarInfo("7.cove", Puffin, null, 50, -1);
        Assert.Equal(("7.cove", new AvatarInfo(Keeper, null, 100, 3)), (Assert.Single(told), profile.GetUserAvatarInfo("7.cove")));
        // Newer than 100 and with another face, so it is taken and told. The -1 leaves the last
        // value at 3.
        profile.UpdateAvatarInfo("7.cove", Puffin, null, 300, -1);
        Assert.Equal(new AvatarInfo(Puffin, null, 300, 3), profile.GetUserAvatarInfo("7.cove"));
        profile.UpdateAvatarInfo("7.cove", Puffin, null, 400, 4); // the same face, in a ring of gold
        Assert.Equal((3, new AvatarInfo(Puffin, null, 400, 4)), (told.Count, profile.GetUserAvatarInfo("7.cove")));
        Assert.Equal(default, profile.GetUserAvatarInfo("8.cove"));
    }

    [Fact]
    public void Who_is_incognito_has_nobodys_face_for_others_too()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        var (profile, face) = (game.Get<IProfileManager>(), Scenes.All<Avatar>().First(face => face.Self));
        var incognito = profile.GetFacebookAvatarType();
        profile.ChangeAvatar(incognito);
        game.Seconds(1);
        // Taken before FaceOf is called, because that function shows other players in this same
        // view and so replaces its sprite.
        var gull = face.AvatarImage.Sprite;
        Assert.NotSame(gull, FaceOf("7.cove", Keeper));
        Assert.Same(gull, FaceOf("8.cove", incognito));

        // Records an avatar for the player, points the view at them and returns the sprite it then
        // shows. Different player ids keep an earlier entry from having a say.
        Sprite? FaceOf(string player, int avatar)
        {
            profile.UpdateAvatarInfo(player, avatar, null, 100, -1);
            face.Init(player);
            game.Seconds(1);
            return face.AvatarImage.Sprite;
        }
    }

    [Fact]
    public void Whose_face_only_a_newer_game_has_is_not_taken_for_somebody_else()
    {
        using var game = TestGame.Start(options => options.Island = "Base");
        var (profile, face) = (game.Get<IProfileManager>(), Scenes.All<Avatar>().First(face => face.Self));
        // The known face is drawn first in the same view. The test therefore also fails if an
        // unknown id simply leaves the previous sprite standing.
        Assert.NotSame(FaceOf("7.cove", Keeper), FaceOf("8.cove", avatar: 9_999)); // in a list both may have the same place

        Sprite? FaceOf(string player, int avatar)
        {
            profile.UpdateAvatarInfo(player, avatar, null, 100, -1);
            face.Init(player);
            game.Seconds(1);
            return face.AvatarImage.Sprite;
        }
    }

    [Fact]
    public void Another_face_is_seen_at_once_also_after_the_clock_was_set_back()
    {
        using var game = TestGame.Start(options => (options.Island, options.Level) = ("Base", 14));
        var (profile, me) = (game.Get<IProfileManager>(), game.Get<UserManager>().GetWispAppUID());
        profile.ChangeAvatar(Keeper);
        Assert.Equal(Keeper, profile.GetUserAvatarInfo(me).AvatarId);
        // The second change now bears an earlier time than the first. News with an older time is
        // dropped for other players, but the player's own choice has to win all the same.
        game.Loop.Clock.Start -= TimeSpan.FromDays(1);
        profile.ChangeAvatar(Puffin);
        Assert.Equal(Puffin, profile.GetUserAvatarInfo(me).AvatarId);
    }
}
