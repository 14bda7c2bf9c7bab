using System.Runtime.CompilerServices;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Sync;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>
/// Decides what it means for the player's game that they have signed in to an account: it was theirs already, it becomes theirs, or it
/// belongs to another game, and they choose. Whatever goes wrong leaves their game as it was and ends with a result.
/// </summary>
public sealed class AccountLinker
{
    private const int Conflict = 409;

    [Inject] private readonly WispConfig _config = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IVendorHandler _vendorHandler = null!;

    /// <summary>A new game may begin for an account that belongs to none yet, while this game has another.</summary>
    [Inject(Id = "AllowCreate")] private readonly bool _allowCreate = false;

    /// <summary>Games that both have several accounts become one only if the player keeps this device's. Else they change games.</summary>
    [Inject(Id = "OnlyLocalMergeIsOK")] private readonly bool _onlyLocalMergeIsOk = false;

    /// <summary>The account leads to the player's game now.</summary>
    public event Action<SocialApi>? Linked;

    /// <summary>Which accounts lead to the game has changed.</summary>
    public event Action<UserDetailsResponse>? DetailsChanged;

    /// <summary>The player's game goes on, and may open its own account of that kind again.</summary>
    public event Action<SocialApi>? Stayed;

    /// <summary>Another game takes over here, reached by this account.</summary>
    public event Action<SocialApi>? Leaving;

    private static IReadOnlyDictionary<string, SerializableData> LocalRecords => WispDataConstants.dataDict;

    /// <param name="alwaysSwitch">The player wants to go on with the account's game, if it isn't theirs.</param>
    public void AssociateToWispUser(SocialApi api, bool alwaysSwitch)
    {
        var linked = _userManager.GetVendorId(api.VendorType);
        if (linked == api.BackendId)
        {
            Log("Vendor connect to same user", Describe(api, linked, alwaysSwitch));
            _vendorHandler.ShowInfo(ConnectionResult.Same);
            Linked?.Invoke(api);
        }
        else if (linked != null || alwaysSwitch)
        {
            Log(linked != null ? "Vendor User ID conflict" : "Vendor switch to different user", Describe(api, linked));
            GetUserWithVendor(api, TrySwitchUser, () => CreateUserAndTrySwitch(api));
        }
        else
        {
            Log("Vendor login success vendor check", Describe(api));
            GetUserWithVendor(api, other =>
            {
                Log("Vendor login success trying merge user", Describe(api));
                PrepareTmpUser(other, () => AskToMerge(other, SelectionPopUpTypes.Merge));
            }, () =>
            {
                Log("Vendor login success trying add user", Describe(api));
                TryAddUser(api);
            });
        }
    }

    /// <summary>Nothing came of it: the player goes on at once with their own game.</summary>
    public void End(SocialApi api, ConnectionResult result)
    {
        api.LogOut();
        _vendorHandler.ShowInfo(result);
        Stayed?.Invoke(api);
    }

    private void GetUserWithVendor(SocialApi api, Action<OtherGame> found, Action notFound)
    {
        var client = MakeClient(api);
        client.SetUserTokenAsync(id =>
        {
            client.appuid = id ?? "";
            if (id != _userManager.GetWispAppUID()) found(new OtherGame(api, client));
            else EndLinked(api, isNew: true); // the answer that said so was lost
        }, e =>
        {
            var extra = new Dictionary<string, object?> { ["vendorUserId"] = api.VendorUserId }.AppendExceptionExtra(e);
            if (e.IsNotFound())
            {
                Log("New social user. Check Details!", extra);
                notFound();
            }
            else if (WispInitializer.ReasonOf(e) == WispInitializer.FailReason.Banned)
            {
                Log("User banned. Check Details!", extra);
                End(api, ConnectionResult.Banned);
            }
            else UnknownError(api, e, extra);
        });
    }

    private void UnknownError(SocialApi api, ApiException e, Dictionary<string, object?> extra)
    {
        LogError(
            e.ErrorCode == 403 ? "Unknown authentication error. Check Details!" : "Unknown error. Check Details!", extra,
            nameof(GetUserWithVendor));
        End(api, ConnectionResult.Fail);
    }

    private void TrySwitchUser(OtherGame other) => PrepareTmpUser(other, () => SwitchShow(other));

    /// <summary>Reads the other game before the player is asked about it.</summary>
    private void PrepareTmpUser(OtherGame other, Action then) => new DataProvider(other.Client).getDataAsync(documents =>
    {
        if (!ReadRecords(other, documents)) return;
        new UserHelper(other.Client).getUserDetails(
            details => Compare(other, details, then), e => Fail(other.Api, "Cannot get details of remote user", e));
    }, e => Fail(other.Api, "Cannot get data of remote user", e));

    private bool ReadRecords(OtherGame other, JsonObject documents)
    {
        foreach (var (keyword, type) in WispDataConstants.typeDict)
        {
            try
            {
                other.Records[keyword] = new DataSyncer(keyword, other.Client).LoadDataFrom(documents, type);
            }
            catch (Exception e)
            {
                Fail(other.Api, $"{keyword} data is damaged", e, nameof(PrepareTmpUser));
                return false;
            }
        }
        return true;
    }

    private void Compare(OtherGame other, UserDetailsResponse details, Action then)
    {
        var vendors = details.vendors ?? [];
        other.Marks = details.marks ?? [];
        if (!CompareVendors(vendors)) SwitchShow(other);
        else if (_onlyLocalMergeIsOk && vendors.Count + other.Marks.Count > 1 && _userManager.UserDetail?.vendors?.Count > 1)
            AskToMerge(other, SelectionPopUpTypes.OnlyLocalMerge);
        else then();
    }

    /// <summary>False: the games have different accounts of one kind, and can't become one.</summary>
    private bool CompareVendors(List<UserVendor> vendors) => !Enum.GetValues<VendorType>().Any(type =>
        type != VendorType.anon && _userManager.GetVendorId(type) is { } own
        && vendors.Find(vendor => type.IsVendorOf(vendor.vuid)) is { } its && its.vuid != own);

    private void SwitchShow(OtherGame other) => Ask(other, SelectionPopUpTypes.Switch, isLocal =>
    {
        if (isLocal) SwitchWithLocalData(other.Api);
        else SwitchWithRemoteData(other);
    });

    private void AskToMerge(OtherGame other, SelectionPopUpTypes type) => Ask(other, type, isLocal =>
    {
        _vendorHandler.startLoading(other.Api.VendorType);
        if (!isLocal && type == SelectionPopUpTypes.OnlyLocalMerge) SwitchWithRemoteData(other);
        else MergePlayers(other, isLocal);
    });

    private void Ask(OtherGame other, SelectionPopUpTypes type, Action<bool> choose)
    {
        _vendorHandler.endLoading();
        _vendorHandler.ShowSelectionPopUp(
            other.Api.VendorType, LocalRecords, other.Records, type, CanComeBack(other.Api), choose,
            () => SwitchWithLocalData(other.Api));
    }

    /// <summary>The player stays with the game that they have.</summary>
    private void SwitchWithLocalData(SocialApi api) => End(api, ConnectionResult.Cancel);

    /// <summary>The game of this device has an account of its own, by which it can be found again.</summary>
    private bool CanComeBack(SocialApi api) => _userManager.GetVendorId(api.VendorType) != null;

    /// <summary>Not before the cloud has all of the game that is left: it is where its player will find it.</summary>
    private void SwitchWithRemoteData(OtherGame other)
    {
        _vendorHandler.startLoading(other.Api.VendorType);
        _dataManager.SaveEverywhere(isSaved =>
        {
            if (!isSaved || (!CanComeBack(other.Api) && !GivenUpGames.Keep(LocalRecords, other.Client.appuid)))
                Fail(other.Api, "Cannot save before the switch", null);
            else
            {
                Log("Switching to remote user");
                FindIdentity(other, id => Leave(other, id));
            }
        });
    }

    private void Leave(OtherGame other, string id) => _vendorHandler.ShowInfo(ConnectionResult.Success, () =>
    {
        Leaving?.Invoke(other.Api);
        _vendorHandler.reload(id);
    });

    /// <summary>With which this device logs in as the other player: the one that they have here, or else a new one.</summary>
    private void FindIdentity(OtherGame other, Action<string> found)
    {
        if (other.Marks.Select(KnownPlayers.Find).FirstOrDefault(player => player != null) is { } known)
        {
            found(known.UniqueId);
            return;
        }

        var id = UserManager.GenerateRandomString();
        new UserHelper(other.Client).addVendorAsync(VendorType.anon, id, VendorAuthenticationType.Default, _ =>
        {
            foreach (var former in other.Marks) PlayerPreferences.HandOver(former, KnownPlayers.MarkOf(id));
            found(id);
        }, e => Fail(other.Api, "Cannot add identity", e));
    }

    /// <summary>One of the two games ends here, so a copy is kept of it before anything else happens.</summary>
    private void MergePlayers(OtherGame other, bool isLocal)
    {
        if (isLocal)
        {
            if (GivenUpGames.Keep(other.Records, _userManager.GetWispAppUID())) TakeAccount(other);
            else Fail(other.Api, "Cannot keep a copy", null);
            return;
        }

        _dataManager.SaveEverywhere(_ =>
        {
            if (GivenUpGames.Keep(LocalRecords, other.Client.appuid)) JoinOther(other);
            else Fail(other.Api, "Cannot keep a copy", null);
        });
    }

    private void TakeAccount(OtherGame other)
    {
        var api = other.Api;
        KnownPlayers.NotePage(other.Client.appuid, api.BackendId); // theirs, until the player's own details name it
        _userManager.UserHelper!.mergeVendorAsync(
            api.VendorType, api.VendorUserId, api.VendorAccessToken, api.VendorAuthenticationType, _ =>
            {
                Log("Player vendor merged to local", method: nameof(MergePlayers));
                EndLinked(api, isNew: false);
            }, e => OnMergeError(other, e));
    }

    /// <summary>Once they are merged, nothing leads to the player's own game any more, so nothing may fail after that.</summary>
    private void JoinOther(OtherGame other) => FindIdentity(other, id =>
    {
        var own = _userManager.client!;
        other.Client.ApiRetryCount = own.ApiRetryCount; // if only the answer was lost, the next one says that it is done
        new UserHelper(other.Client).mergeVendorAsync(own.vid, own.uvid, own.vendorToken, own.vendorAuthenticationType, _ =>
        {
            Log("Player vendor merged to remote", method: nameof(MergePlayers));
            Leave(other, id);
        }, e => OnMergeError(other, e));
    });

    private void OnMergeError(OtherGame other, ApiException e)
    {
        LogError("Player vendor merge error. Check details!", e.GetExtra(), nameof(MergePlayers));
        if (e.ErrorCode == 403 || e.MayPass())
        {
            End(other.Api, ConnectionResult.Fail);
            return;
        }
        TrySwitchUser(other);
    }

    private void TryAddUser(SocialApi api) => _userManager.UserHelper!.addVendorAsync(
        api.VendorType, api.VendorUserId, api.VendorAccessToken, api.VendorAuthenticationType, _ => EndLinked(api, isNew: true), e =>
        {
            if (e.ErrorCode == Conflict) FindOwnAccount(api, () => FailToAdd(api, e));
            else FailToAdd(api, e);
        });

    private void FailToAdd(SocialApi api, ApiException e) => Fail(api, "OnPlayerVendorAddError Check details!", e);

    /// <summary>They may have another of that kind, and the answer that said so was lost.</summary>
    private void FindOwnAccount(SocialApi api, Action notFound) => _userManager.UserHelper!.getUserDetails(details =>
    {
        DetailsChanged?.Invoke(details);
        if (_userManager.GetVendorId(api.VendorType) == null) notFound();
        else AssociateToWispUser(api, alwaysSwitch: false);
    }, _ => notFound());

    private void EndLinked(SocialApi api, bool isNew)
    {
        _userManager.UserHelper!.getUserDetails(details =>
        {
            DetailsChanged?.Invoke(details);
            Finish();
        }, e =>
        {
            // It is linked all the same, and whoever signs in next has to know. The next start reads the rest.
            LogError("Cannot get user details", e.GetExtra());
            NoteLinked(api);
            Finish();
        });

        void Finish()
        {
            if (isNew) Log("Player Vendor Added", method: "OnPlayerVendorAdd");
            _vendorHandler.ShowInfo(ConnectionResult.Success);
            if (isNew) _vendorHandler.giveReward(api.VendorType);
            Linked?.Invoke(api);
        }
    }

    private void NoteLinked(SocialApi api)
    {
        if (_userManager.UserDetail is not { } details || _userManager.GetVendorId(api.VendorType) != null) return;
        (details.vendors ??= []).Add(new UserVendor { vuid = api.BackendId });
        DetailsChanged?.Invoke(details);
    }

    /// <summary>Somebody new begins to play on this computer. Nothing is made before they have said so.</summary>
    private void CreateUserAndTrySwitch(SocialApi api)
    {
        if (!_allowCreate || !CanComeBack(api))
        {
            End(api, ConnectionResult.CannotCreate);
            return;
        }

        _vendorHandler.endLoading();
        _vendorHandler.AskForNewGame(() =>
        {
            _vendorHandler.startLoading(api.VendorType);
            var other = new OtherGame(api, MakeClient(api));
            other.Client.CreateUserWithNewTokenAsync(
                api.VendorType, api.VendorUserId, -1, false, _ => Enter(other), e => Fail(api, "Cannot create user", e), "1");
        }, () => SwitchWithLocalData(api));
    }

    private void Enter(OtherGame other) => other.Client.SetUserTokenAsync(id =>
    {
        other.Client.appuid = id ?? "";
        SwitchWithRemoteData(other);
    }, e => Fail(other.Api, "Cannot log in as new user", e));

    private WispCoreClient MakeClient(SocialApi api) =>
        new(_config, api.VendorType, api.VendorUserId, api.VendorAccessToken, api.VendorAuthenticationType, 0);

    private void Fail(SocialApi api, string message, Exception? e, [CallerMemberName] string method = "")
    {
        LogError(message, e?.GetExtra(), method);
        End(api, ConnectionResult.Fail);
    }

    /// <param name="linked">What the player's game has of that kind.</param>
    private static Dictionary<string, object?> Describe(SocialApi api, string? linked = null, bool? alwaysSwitch = null)
    {
        var extra = new Dictionary<string, object?>
        {
            ["vendor"] = api.VendorType.ToCachedString(),
            ["incomingVendorUserId"] = api.VendorUserId,
        };
        if (linked != null) extra["selfVendorUserId"] = linked;
        if (alwaysSwitch != null) extra["alwaysSwitch"] = alwaysSwitch;
        return extra;
    }

    private static void Log(string message, Dictionary<string, object?>? extra = null, [CallerMemberName] string method = "") =>
        LogManager.sendLogEvent(message, LogPriority.HIGH, nameof(SocialApiManager), method, extra);

    private static void LogError(string message, Dictionary<string, object?>? extra, [CallerMemberName] string method = "") =>
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(SocialApiManager), method, extra);
}
