/*
 * Tests the Facebook login, friend list and pictures without a network. FacebookInstaller gets a
 * StandIn for the platform, which keeps the token, notes each query and answers before the call
 * returns. Picture downloads go another way, through the framework's interceptor, and are counted
 * in _asked. Since xUnit creates the class anew for each test, tokens, queries and downloads start
 * empty; a test then sets the properties of _vendor before it calls Api or the picture provider.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Company.Accounts;
using BrindleCove.Game.Company.Accounts.Facebook;
using BrindleCove.Game.Company.Friends;

namespace BrindleCove.Game.Tests.Company;

/// <summary>A vendor that the game as it is doesn't have, on a stand-in for the vendor's library.</summary>
public sealed class FacebookTests : IDisposable
{
    /// <summary>
    /// Handed out by the picture query for id 7. It has to begin with the prefix that the
    /// interceptor answers.
    /// </summary>
    private const string PictureAddress = "https://pictures.test/7.jpeg";

    private readonly StandIn _vendor = new();
    private readonly StartedFramework _framework;
    /// <summary>
    /// Counts downloads of pictures, while _vendor.Queries counts the questions for their
    /// addresses.
    /// </summary>
    private readonly List<string> _asked = [];

    public FacebookTests()
    {
        _framework = new(install: container => Installer.Install(container, new FacebookInstaller(_vendor)));
        _framework.Interceptor = request =>
        {
            if (!request.Url.StartsWith("https://pictures.test/", StringComparison.Ordinal)) return null;
            _asked.Add(request.Url);
            // The picture is deliberately not square and larger than what is kept, so that a test
            // can see it come out 128 wide.
            return new HttpAnswer(HttpEnd.Finished, 200, "OK", new Texture2D(300, 200).ToJpeg(90), new Dictionary<string, string>());
        };
        // Init comes after the interceptor is set and before the wait, so that each test finds the
        // login ready.
        Api.Init();
        _framework.UntilReady();
    }

    private FacebookApi Api => (FacebookApi)_framework.Get<SocialApi>();

    public void Dispose() => _framework.Dispose();

    [Fact]
    public void Who_signs_in_brings_their_friends()
    {
        var ends = new List<string>();
        Api.OnLoginSuccess += () => ends.Add("success");
        Api.OnLoginCancel += () => ends.Add("cancel");
        Assert.True(Api.IsReady && _vendor.IsTrackingAllowed);
        // There is no token yet, so a silent login has nothing to take up and ends as cancelled,
        // with a note that a new login is needed.
        Assert.Equal(SocialApiResponseState.Cancelled, LogIn(isSilent: true));
        Assert.True(Api.isReconnectNeeded);

        Assert.Equal(SocialApiResponseState.Success, LogIn(isSilent: false));
        // One entry for each login, in order: the silent one cancelled, the other succeeded.
        Assert.Equal(["cancel", "success"], ends);
        Assert.Equal(("7", "token", true, false), (Api.VendorUserId, Api.VendorAccessToken, Api.IsActive, Api.isReconnectNeeded));
        Assert.Equal(("Juno Hill", "Juno"), (Api.SelfSocialData.Name, Api.SelfSocialData.FirstName));
        Assert.Equal("7", _framework.Get<DataManager>().GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON)!.FacebookId);
        // Three friends are sent and two remain. The one without an id is dropped. Otter has no
        // first name and gets the full name instead, and his picture is a silhouette, so its
        // address is left empty.
        Assert.Equal([("8", "Otter", "Otter", ""), ("9", "Plum", "P", "https://pictures.test/9.jpeg")], Friends());

        // This overload answers from the list that was fetched just before.
        Assert.Equal(["Otter", "Plum"], Api.GetSocialFriends(SocialFriendType.Playing).Select(friend => friend.Name));

        // An error while fetching also ends the login: the kept friends go, Api is no longer
        // active and a new login is needed.
        _vendor.Error = "OAuthException: the session has run out";
        Assert.Empty(Friends());
        Assert.Empty(Api.GetSocialFriends(SocialFriendType.Playing));
        Assert.Equal((false, true), (Api.IsActive, Api.isReconnectNeeded));
    }

    [Fact]
    public void Friends_of_whoever_has_signed_out_meanwhile_are_forgotten()
    {
        LogIn(isSilent: false);
        // Signs out between the question and its answer, so the friends arrive for somebody who
        // has already left.
        _vendor.BeforeAnswer = Api.LogOut;
        Friends();
        Assert.Empty(Api.GetSocialFriends(SocialFriendType.Playing));
    }

    [Fact]
    public void The_server_names_the_games_address_at_the_vendor()
    {
        // The address is taken up by Init, so a changed setting needs another call of it.
        Assert.Equal("", Api.AppLinkURL);
        _framework.Set("FacebookAppLink", "https://vendor.test/cove");
        Api.Init();
        Assert.Equal("https://vendor.test/cove", Api.AppLinkURL);
    }

    [Theory]
    [InlineData(true, "", SocialApiResponseState.Cancelled)]
    [InlineData(false, "no network", SocialApiResponseState.Error)]
    public void Who_doesnt_sign_in_stays_outside(bool isCancelled, string error, SocialApiResponseState state)
    {
        _vendor.NextLogin = new(error, isCancelled, null);
        // Set beforehand to show that a login by hand clears it even when it fails, whereas the
        // silent one above sets it.
        Api.isReconnectNeeded = true;
        // The values are read from left to right, so the login has run before the two flags are
        // looked at.
        Assert.Equal((state, false, false), (LogIn(isSilent: false), Api.IsActive, Api.isReconnectNeeded));
    }

    [Fact]
    public void A_silent_sign_in_without_the_needed_rights_signs_out()
    {
        // This token lacks user_friends, which the default one in StandIn has.
        _vendor.CurrentAccessToken = new("token", "7", ["gaming_profile"]);
        Assert.Equal((SocialApiResponseState.Cancelled, false), (LogIn(isSilent: true), _vendor.IsLoggedIn));
    }

    [Fact]
    public void A_picture_is_fetched_once_and_kept_for_hours()
    {
        var pictures = _framework.Get<FacebookAvatarProvider>();
        var found = new List<Sprite?>();
        // The second request comes before the first picture has arrived, and both must be served
        // by the same download. The third is served from what was kept.
        pictures.GetAvatarSprite("7", found.Add);
        pictures.GetAvatarSprite("7", found.Add);
        _framework.Game.RunUntil(() => found.Count == 2);
        pictures.GetAvatarSprite("7", found.Add);
        Assert.Equal((3, 1), (found.Count(sprite => sprite?.Size.X == 128), _asked.Count));
        Assert.True(FacebookAvatarProvider.IsExistOnDisc("7"));

        // An id is part of a file's name and of an address.
        foreach (var id in (string?[])[null, "", "../7", "7/friends", "x"]) pictures.GetAvatarSprite(id, found.Add);
        // This id is well formed, so the vendor is asked and answers with an error. The second
        // time nobody is asked, as the failure is remembered.
        pictures.GetAvatarSprite("404", found.Add);
        pictures.GetAvatarSprite("404", found.Add);
        // Seven come back empty, five for the unusable ids and two for 404, with a single query
        // for the latter.
        Assert.Equal((7, 1),
            (found.Count(sprite => sprite == null), _vendor.Queries.Count(query => query.Contains("404", StringComparison.Ordinal))));
    }

    [Fact]
    public void An_old_picture_stays_while_nobody_can_ask_for_another()
    {
        const string file = FacebookAvatarProvider.Path + "/8.jpeg";
        Files.WriteBytes(file, new Texture2D(128, 128).ToJpeg(90));
        // Five hours make the file old enough to be fetched again, but with the vendor not
        // initialised the old picture is better than none.
        File.SetLastWriteTimeUtc(Files.FullPath(file), Time.UtcNow.AddHours(-5));
        _vendor.IsInitialized = false;
        var found = new List<Sprite?>();
        _framework.Get<FacebookAvatarProvider>().GetAvatarSprite("8", found.Add);
        Assert.NotNull(Assert.Single(found));
    }

    private SocialApiResponseState LogIn(bool isSilent)
    {
        var states = new List<SocialApiResponseState>();
        Api.LogIn(states.Add, isSilent);
        // Fails unless the callback came exactly once, and before LogIn returned.
        return Assert.Single(states);
    }

    private List<(string, string, string, string)> Friends()
    {
        IReadOnlyList<FriendSocialData>? friends = null;
        Api.GetSocialFriends(found => friends = found, SocialFriendType.Playing);
        // The list is set by then because StandIn answers at once; a later answer would fail here
        // on null.
        return [.. friends!.Select(friend => (friend.Vendor.UniqueId, friend.Name, friend.FirstName, friend.PictureURL))];
    }

    private sealed class StandIn : IFacebookPlatform
    {
        /// <summary>
        /// Succeeds unless a test replaces it, with both rights that the login needs.
        /// </summary>
        public FacebookLoginResult NextLogin { get; set; } = new(null, false, new("token", "7", ["gaming_profile", "user_friends"]));
        public string? Error { get; set; }
        public Action? BeforeAnswer { get; set; }
        public List<string> Queries { get; } = [];
        public bool IsTrackingAllowed { get; private set; }
        public bool IsInitialized { get; set; }
        public bool IsLoggedIn => CurrentAccessToken != null;
        public FacebookToken? CurrentAccessToken { get; set; }

        public void Init(Action initialized)
        {
            IsInitialized = true;
            initialized();
        }

        public void ActivateApp() { }
        public void SetDataProcessingOptions(string option, int country, int state) { }
        public void SetAdvertiserTrackingEnabled(bool isOn) => IsTrackingAllowed = isOn;
        public void LogOut() => CurrentAccessToken = null;
        public void RefreshCurrentAccessToken(Action<FacebookToken?> callback) => callback(CurrentAccessToken);

        public void LogIn(IReadOnlyList<string> permissions, Action<FacebookLoginResult?> callback)
        {
            // A failed login brings no token, so it also clears one that was there before.
            CurrentAccessToken = NextLogin.Token;
            callback(NextLogin);
        }

        public void Get(string query, Action<FacebookAnswer> callback)
        {
            // The query is noted first, then the test's hook runs, and only then is Error read, so
            // the hook can still change the outcome.
            Queries.Add(query);
            BeforeAnswer?.Invoke();
            // Error wins over every query. Otherwise a query that begins with "me" gets the
            // player's own profile, the two picture queries get theirs, and whatever is left gets
            // the friend list.
            callback(Error != null ? new(Error, "") : query switch
            {
                ['m', 'e', ..] => new(null, """{ "id": "7", "name": "Juno Hill", "first_name": "Juno", "picture": { "data": { "url": "" } } }"""),
                "/7/picture?redirect=0" => new(null, $$"""{ "data": { "url": "{{PictureAddress}}", "is_silhouette": false } }"""),
                "/404/picture?redirect=0" => new("400 Bad Request", """{ "error": "404 does not exist" }"""),
                _ => new(null, """
                    { "data": [
                        { "id": "8", "name": "Otter", "picture": { "data": { "url": "https://pictures.test/8.jpeg", "is_silhouette": true } } },
                        { "name": "Nobody" },
                        { "id": "9", "name": "Plum", "first_name": "P", "picture": { "data": { "url": "https://pictures.test/9.jpeg" } } } ] }
                    """),
            });
        }
    }
}
