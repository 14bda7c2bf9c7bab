/*
 * Signs the player in at Facebook and reads their own profile and their friends through the Graph
 * API. Init leads to OnInitComplete, which marks the service ready. LogIn either takes up the
 * session that the platform still holds or opens the vendor's login, and both ways end in
 * OnLogInSuccess, which keeps the id and token, tells the caller and then loads the profile.
 * IsActive, isReconnectNeeded and socialFriends are shared by these paths: answers come later, so
 * a sign-out in between has to be noticed through IsActive.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Company.Friends;

namespace BrindleCove.Game.Company.Accounts.Facebook;

/// <summary>What the vendor says of the player themselves has come.</summary>
public sealed record SelfFacebookDataLoadedSignal(FriendSocialData SelfSocialData);

/// <summary>An account at a vendor that also knows the player's friends.</summary>
public sealed class FacebookApi : SocialApi
{
    /// <summary>
    /// Part of the friend queries and of the player's own, so that Describe finds the picture in
    /// the same place in each answer.
    /// </summary>
    private const string Picture = "picture.type(large)";

    // What the vendor answers once a token has run out.
    private static readonly string[] ErrorsOfOldTokens = ["OAuthException", "Bad Request"];

    [Inject] private readonly IFacebookPlatform _platform = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    /// <summary>
    /// When off, the friends permission is neither asked for nor required, and GetSocialFriends
    /// answers null without a request.
    /// </summary>
    [Inject(Id = "Is Friends Enabled")] private readonly bool _isFriendsEnabled = false;

    public override VendorType VendorType => VendorType.fb;

    /// <summary>Leads to the game at the vendor; empty where the server names none.</summary>
    public string AppLinkURL { get; private set; } = "";

    /// <summary>Empty until the vendor has answered.</summary>
    public FriendSocialData SelfSocialData { get; private set; } = new();

    /// <summary>
    /// Leaves out gaming_user_picture, which is asked for at login but can be refused without
    /// losing the session.
    /// </summary>
    private IReadOnlyList<string> RequiredPermissions => _isFriendsEnabled ? ["gaming_profile", "user_friends"] : ["gaming_profile"];
    private IReadOnlyList<string> ReadPermissions =>
        _isFriendsEnabled ? ["gaming_profile", "gaming_user_picture", "user_friends"] : ["gaming_profile", "gaming_user_picture"];

    public override void Init()
    {
        // The platform may be up already. OnInitComplete has to run even then, as it is what calls
        // SetReady.
        if (_platform.IsInitialized) OnInitComplete();
        else _platform.Init(OnInitComplete);
    }

    public override void OnResume()
    {
        // Before that, OnInitComplete activates the app itself.
        if (IsReady) _platform.ActivateApp();
    }

    public override void LogIn(Action<SocialApiResponseState> callback, bool isSilent)
    {
        // The order matters: HasRequiredPermissions starts a token refresh when there is no token,
        // and that is only wanted for a player who is logged in.
        if (_platform.IsLoggedIn && HasRequiredPermissions())
        {
            // The token can't be null here, since HasRequiredPermissions returns true only when
            // there is one.
            OnLogInSuccess(_platform.CurrentAccessToken!, callback, nameof(LogIn));
        }
        else if (isSilent)
        {
            // A silent try must not open the vendor's window, so it leaves this mark and reports
            // Cancelled instead.
            isReconnectNeeded = true;
            if (_platform.IsLoggedIn)
            {
                Log("Insufficient permissions logging out user - Check log for details", nameof(LogIn));
                LogOut();
            }
            callCallback(SocialApiResponseState.Cancelled, callback);
        }
        else
        {
            (isReconnectNeeded, IsActive) = (false, false);
            _platform.LogIn(ReadPermissions, result => OnLogIn(result, callback));
        }
    }

    public override void LogOut()
    {
        _platform.LogOut();
        socialFriends.Clear();
        // Stops what is still under way: a friends answer that comes later is not stored, and
        // OnLogInSuccess goes no further after its callback.
        IsActive = false;
    }

    /// <summary>
    /// The result is dropped, so the caller learns that the refresh has ended, not whether it
    /// brought a token.
    /// </summary>
    public override void Refresh(Action callback) => _platform.RefreshCurrentAccessToken(_ => callback());

    /// <summary>Only those whom the vendor lists first, which are up to 500 who play.</summary>
    public override void GetSocialFriends(Action<IReadOnlyList<FriendSocialData>?> callback, SocialFriendType friendType)
    {
        if (!_isFriendsEnabled)
        {
            // Null means that friends are turned off; a failed request or a player without friends
            // gives an empty list.
            callback(null);
            return;
        }

        _platform.Get(GetAPIUrlForFriendSelection(friendType), answer =>
        {
            // Validation comes first because it may log out, which clears socialFriends and
            // IsActive. After other errors the list from an earlier answer stays stored, though
            // the caller gets an empty one.
            IReadOnlyList<FriendSocialData> friends = ValidateFacebookResult(answer) ? ReadFriends(answer.Text) : [];
            if (answer.Error == null && IsActive) socialFriends[friendType] = friends; // they may have signed out meanwhile
            callback(friends);
        });
    }

    private static string GetAPIUrlForFriendSelection(SocialFriendType friendType) => friendType == SocialFriendType.Playing
        ? $"/me/friends?fields=id,name,first_name,{Picture}&limit=500"
        : $"/me/invitable_friends?fields=id,name,first_name,{Picture}";

    private void OnInitComplete()
    {
        LogManager.sendLogEvent(
            $"OnInitCompleteCalled IsLoggedIn='{_platform.IsLoggedIn}' IsInitialized='{_platform.IsInitialized}'", LogPriority.LOW,
            nameof(FacebookApi), nameof(OnInitComplete));
        // Set before ActivateApp, so that the activation already goes out under these options.
        _platform.SetDataProcessingOptions("LDU", 0, 0);
        AppLinkURL = _userManager.getSettings("FacebookAppLink", "")!;
        _platform.ActivateApp();
        // Comes last, so that AppLinkURL is filled by the time the service counts as ready.
        SetReady();
    }

    private bool HasRequiredPermissions()
    {
        // A token whose permissions are unknown counts as lacking them. With friends on, a token
        // that grants only gaming_profile fails too.
        if (_platform.CurrentAccessToken is { } token) return token.Permissions is { } granted && RequiredPermissions.All(granted.Contains);
        // The answer comes later and is only logged, so this check still fails.
        _platform.RefreshCurrentAccessToken(OnCurrentAccessTokenRefreshed);
        return false;
    }

    private static void OnCurrentAccessTokenRefreshed(FacebookToken? fresh) => Log(
        fresh == null
            ? "Current Access Token Couldn't be Refreshed - No Result "
            : "Current Access Token Refreshed - Check log for details",
        nameof(OnCurrentAccessTokenRefreshed));

    private void OnLogIn(FacebookLoginResult? result, Action<SocialApiResponseState> callback)
    {
        // Success needs a token and no error. A result with neither token, error nor cancellation
        // falls through to OnLogInError, as does a cancelled one that carries an error.
        if (result is { IsCancelled: false, Error: null or "", Token: { } token }) OnLogInSuccess(token, callback);
        else if (result is { IsCancelled: true, Error: null or "" }) OnLogInCancel(callback);
        else OnLogInError(result, callback);
    }

    private void OnLogInCancel(Action<SocialApiResponseState> callback)
    {
        Log("Cancelled - Check log extra for details.", nameof(OnLogInCancel));
        callCallback(SocialApiResponseState.Cancelled, callback);
    }

    private void OnLogInError(FacebookLoginResult? result, Action<SocialApiResponseState> callback)
    {
        if (result == null) Log("Login: Null Error", nameof(OnLogIn));
        else
            Log(
                "Error - Check log extra for details", nameof(OnLogInError),
                result.Error is { Length: > 0 } error ? error : "Unknown Error");
        callCallback(SocialApiResponseState.Error, callback);
    }

    /// <summary>
    /// The id, token and flags are set before the callback, so that it finds them in place. The
    /// step only names the caller in the log.
    /// </summary>
    private void OnLogInSuccess(FacebookToken token, Action<SocialApiResponseState> callback, string step = nameof(OnLogInSuccess))
    {
        (VendorUserId, VendorAccessToken) = (token.UserId, token.Text);
        isReconnectNeeded = false;
        IsActive = true;
        Log("Success - Check log for details", step);
        callCallback(SocialApiResponseState.Success, callback);
        if (!IsActive) return; // the game logs somebody else out at once
        GetSelfSocialData();
        UpdateFacebookIDInCommonData();
    }

    /// <summary>
    /// The fields don't name the id, which Describe needs, because the Graph API sends it along
    /// anyway.
    /// </summary>
    private void GetSelfSocialData() => _platform.Get($"me?fields=name,first_name,{Picture}", answer =>
    {
        // An answer that is no JSON object, or lacks an id or name, ends here, and SelfSocialData
        // keeps what it had.
        if (Parse(answer.Text) is not { } self || Describe(self) is not { } data) return;
        // Stored before the signal, so that listeners who read the property see the same data.
        SelfSocialData = data;
        _signalBus.Fire(new SelfFacebookDataLoadedSignal(data));
    });

    /// <summary>Others find the player's picture by this id.</summary>
    private void UpdateFacebookIDInCommonData()
    {
        var common = _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON);
        // An unchanged id is not saved again at each login.
        if (common == null || common.FacebookId == VendorUserId) return;
        common.FacebookId = VendorUserId;
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, common, true);
    }

    private bool ValidateFacebookResult(FacebookAnswer answer)
    {
        if (answer.Error == null) return true;
        // Part of the text is enough, but case counts: "400 Bad Request" matches, "400 bad
        // request" does not.
        if (Array.Exists(ErrorsOfOldTokens, error => answer.Error.Contains(error, StringComparison.Ordinal)))
        {
            Log("Token Expired", nameof(ValidateFacebookResult), answer.Error);
            // LogOut leaves this mark alone, so it lasts until a login succeeds or the player
            // starts one that isn't silent.
            isReconnectNeeded = true;
            LogOut();
        }
        else Log("Facebook Api error", nameof(ValidateFacebookResult), answer.Error);
        return false;
    }

    /// <summary>What can't be read is left out.</summary>
    private static List<FriendSocialData> ReadFriends(string text) =>
        [.. (Parse(text)?["data"] as JsonArray ?? []).OfType<JsonObject>().Select(Describe).OfType<FriendSocialData>()];

    /// <summary>
    /// Needs an id that isn't empty and a name; the rest has a fallback. From id "12" and name "Ann
    /// Lee" alone come the first name "Ann Lee" and an empty picture address.
    /// </summary>
    private static FriendSocialData? Describe(JsonObject person)
    {
        if (TextOf(person["id"]) is not { Length: > 0 } id || TextOf(person["name"]) is not { } name) return null;
        var picture = (person["picture"] as JsonObject)?["data"] as JsonObject;
        var isSilhouette = picture?["is_silhouette"] is JsonValue value && value.TryGetValue<bool>(out var isOn) && isOn;
        return new FriendSocialData(new(VendorType.fb, id))
        {
            Name = name,
            FirstName = TextOf(person["first_name"]) ?? name,
            PictureURL = isSilhouette ? "" : TextOf(picture?["url"]) ?? "",
        };
    }

    /// <summary>
    /// Takes JSON strings only: an id sent as the number 12 gives null, and Describe then leaves
    /// that person out.
    /// </summary>
    private static string? TextOf(JsonNode? node) => node is JsonValue value && value.TryGetValue<string>(out var text) ? text : null;

    /// <summary>
    /// Null stands for broken JSON and for valid JSON that is no object, such as a bare list, so
    /// callers need only one check.
    /// </summary>
    private static JsonObject? Parse(string text)
    {
        try
        {
            return JsonNode.Parse(text) as JsonObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    // Answers hold names and addresses of people, so none of them goes into the log.
    private static void Log(string message, string method, string? error = null) => LogManager.sendLogEvent(
        message, LogPriority.HIGH, nameof(FacebookApi), method, error == null
            ? null
            : new Dictionary<string, object?> { ["error"] = error });
}
