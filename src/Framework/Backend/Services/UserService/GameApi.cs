/*
 * Sends the backend's calls about users, one method for each. Each builds an Operation from a
 * name, an HTTP method, a path and the ids for it, adds a body or query where needed, and ends
 * with Send, which takes the handlers for success and failure. No method keeps state or waits for
 * another, so a caller that needs an order, such as creating a user before adding a device, starts
 * the next call in the callback of the last.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.UserService;

/// <summary>Players, the identities that lead to them, their devices and lists.</summary>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled)
{
    /// <summary>
    /// Start of the paths that belong to one user. Ids are passed in the order of the placeholders:
    /// User + "/lists/{listID}" needs appID, userID, listID.
    /// </summary>
    private const string User = "/apps/{appID}/users/{userID}";

    /// <summary>
    /// Adds an identity to a user that exists. MergeUserVendorAsync sends the same kind of body,
    /// but to another path and with another answer.
    /// </summary>
    public void AddUserVendorAsync(
        string appID, string userID, UserRequest userRequest, Action<AddVendorResponse> callback, Action<ApiException> error) =>
        Operation("AddUserVendor", Method.PUT, User + "/vendorusers", appID, userID).Body(userRequest).Send(callback, error);

    /// <summary>
    /// The path has no user id, since the answer brings it as appuid. With crm = 1 in the body a
    /// user that is there already is given back, and crs is then UserCreateResponse.ExistingUser
    /// (2000).
    /// </summary>
    public void CreateUserAsync(string appID, UserRequest userRequest, Action<UserCreateResponse> callback, Action<ApiException> error) =>
        Operation("CreateUser", Method.POST, "/apps/{appID}/users", appID).Body(userRequest).Send(callback, error);

    /// <summary>
    /// Here auxName stands between appID and userID, as in the path. All three are strings, so a
    /// swap would compile and address something else.
    /// </summary>
    public void CreateUserAuxNameAsync(
        string appID, string auxName, string userID, AuxUserIDRequest auxUserIDRequest, Action<Aux> callback, Action<ApiException> error) =>
        Operation("CreateUserAuxName", Method.POST, "/apps/{appID}/auxiliaries/{auxName}/users/{userID}", appID, auxName, userID)
            .Body(auxUserIDRequest).Send(callback, error);

    /// <summary>
    /// The device's id isn't in the path but comes back as deviceid; GetUserDeviceAsync and
    /// UpdateUserDeviceAsync need it.
    /// </summary>
    public void CreateUserDeviceAsync(
        string appID, string userID, DeviceRequest deviceRequest, Action<CreateDeviceResponse> callback, Action<ApiException> error) =>
        Operation("CreateUserDevice", Method.PUT, User + "/devices", appID, userID).Body(deviceRequest).Send(callback, error);

    /// <summary>
    /// Same path and body as UpdateUserListAsync; only PUT here and POST there tell the two apart.
    /// </summary>
    public void CreateUserListAsync(
        string appID, string userID, string listID, ListRequest listRequest, Action<ListResponse> callback, Action<ApiException> error) =>
        Operation("CreateUserList", Method.PUT, User + "/lists/{listID}", appID, userID, listID).Body(listRequest).Send(callback, error);

    /// <summary>
    /// Both handlers may be null, so they are wrapped in lambdas that Send can call in any case.
    /// The answer's content is dropped, and its type is spelled out because the lambda gives none
    /// to infer. With a null error, a failure goes unnoticed by the caller.
    /// </summary>
    public void CreateUserSnapshot(string appID, string userID, Action? callback, Action<ApiException>? error) =>
        Operation("CreateUserSnapshot", Method.POST, User + "/snapshot", appID, userID)
            .Send<JsonObject>(_ => callback?.Invoke(), e => error?.Invoke(e));

    /// <summary>
    /// The path names the app and the vendor but no user; beyond them only the signed request is
    /// sent.
    /// </summary>
    public void DeauthorizeUserByVendorIDAsync(
        string appID, string vendorID, SignedRequest signedRequest, Action<UserStatusResponse> callback, Action<ApiException> error) =>
        Operation("DeauthorizeUserByVendorID", Method.POST, "/apps/{appID}/vendors/{vendorID}/deauthorize", appID, vendorID)
            .Body(signedRequest).Send(callback, error);

    /// <summary>
    /// A POST with a body, not a DELETE on the user's path. The answer has no fields, so being
    /// called back is all that tells of success.
    /// </summary>
    public void DeleteUserAsync(
        string appID, string userID, UserDeleteRequest userDeleteRequest,
        Action<UserDeleteResponse> callback, Action<ApiException> error) =>
        Operation("DeleteUser", Method.POST, User + "/self-opt-out", appID, userID).Body(userDeleteRequest).Send(callback, error);

    /// <summary>
    /// What to delete is described in the query, not in a body as for the other changes to lists.
    /// The answer is a plain string instead of a ListResponse.
    /// </summary>
    public void DeleteUserListAsync(
        string appID, string userID, string listID, string? vid, string? vuids, string? appuids,
        Action<string> callback, Action<ApiException> error) =>
        Operation("DeleteUserList", Method.DELETE, User + "/lists/{listID}", appID, userID, listID)
            .Query("vid", vid).Query("vuids", vuids).Query("appuids", appuids).Send(callback, error);

    /// <summary>
    /// The only path without an app. It may therefore answer with several entries for one device,
    /// each with its own appuid.
    /// </summary>
    public void GetDeviceAsync(string deviceID, Action<List<UserDevice>> callback, Action<ApiException> error) =>
        Operation("GetDevice", Method.GET, "/devices/{deviceID}", deviceID).Send(callback, error);

    public void GetUserDetailsAsync(string appID, string userID, Action<UserDetailsResponse> callback, Action<ApiException> error) =>
        Operation("GetUserDetails", Method.GET, User + "/details", appID, userID).Send(callback, error);

    public void GetUserDeviceAsync(string appID, string userID, string deviceID, Action<UserDevice> callback, Action<ApiException> error) =>
        Operation("GetUserDevice", Method.GET, User + "/devices/{deviceID}", appID, userID, deviceID).Send(callback, error);

    public void GetUserDevicesAsync(string appID, string userID, Action<List<UserDevice>> callback, Action<ApiException> error) =>
        Operation("GetUserDevices", Method.GET, User + "/devices", appID, userID).Send(callback, error);

    /// <summary>
    /// The vendor goes into the query, while ListRequest carries it in the body as vid.
    /// </summary>
    public void GetUserListAsync(
        string appID, string userID, string listID, string? vid, Action<ListsResponse> callback, Action<ApiException> error) =>
        Operation("GetUserList", Method.GET, User + "/lists/{listID}", appID, userID, listID).Query("vid", vid).Send(callback, error);

    public void GetUserListClansAsync(
        string appID, string userID, string listID, Action<Dictionary<string, UserListClan>> callback, Action<ApiException> error) =>
        Operation("GetUserListClans", Method.GET, User + "/lists/{listID}/clans", appID, userID, listID).Send(callback, error);

    public void GetUserOnesignalIDsAsync(string appID, string userID, Action<OneSignalIDResponse> callback, Action<ApiException> error) =>
        Operation("GetUserOnesignalIDs", Method.GET, User + "/details/onesignalid", appID, userID).Send(callback, error);

    /// <summary>
    /// The answer lists moved and failed identities apart, so look at failed_vuids even when
    /// callback is called.
    /// </summary>
    public void MergeUserVendorAsync(
        string appID, string userID, UserRequest userRequest, Action<MergeVendorResponse> callback, Action<ApiException> error) =>
        Operation("MergeUserVendor", Method.POST, User + "/vendorusers/merge", appID, userID).Body(userRequest).Send(callback, error);

    public void UpdateUserCountryAsync(
        string appID, string userID, UserCountryRequest userCountryRequest,
        Action<UserCountryResponse> callback, Action<ApiException> error) =>
        Operation("UpdateUserCountry", Method.POST, User + "/details/country", appID, userID)
            .Body(userCountryRequest).Send(callback, error);

    /// <summary>
    /// Sends the bare UserDeviceMeta, whereas CreateUserDeviceAsync wraps its device in a
    /// DeviceRequest.
    /// </summary>
    public void UpdateUserDeviceAsync(
        string appID, string userID, string deviceID, UserDeviceMeta userDeviceMeta,
        Action<UserDeviceMeta> callback, Action<ApiException> error) =>
        Operation("UpdateUserDevice", Method.PUT, User + "/devices/{deviceID}", appID, userID, deviceID)
            .Body(userDeviceMeta).Send(callback, error);

    /// <summary>
    /// The body holds only lastLogin; the language is in the answer, as userAppLanguage.
    /// </summary>
    public void UpdateUserLanguageAsync(
        string appID, string userID, LastLoginRequest lastLoginRequest,
        Action<UserLanguageResponse> callback, Action<ApiException> error) =>
        Operation("UpdateUserLanguage", Method.PUT, User + "/details/language", appID, userID).Body(lastLoginRequest).Send(callback, error);

    public void UpdateUserListAsync(
        string appID, string userID, string listID, ListRequest listRequest, Action<ListResponse> callback, Action<ApiException> error) =>
        Operation("UpdateUserList", Method.POST, User + "/lists/{listID}", appID, userID, listID).Body(listRequest).Send(callback, error);

    /// <summary>
    /// Takes ids grouped by their kind, where UpdateUserListAsync takes one list of ids at a single
    /// vendor.
    /// </summary>
    public void UpdateUserListMembersAsync(
        string appID, string userID, string listID, ListMembersRequest listMembersRequest,
        Action<ListResponse> callback, Action<ApiException> error) =>
        Operation("UpdateUserListMembers", Method.POST, User + "/lists/{listID}/members", appID, userID, listID)
            .Body(listMembersRequest).Send(callback, error);

    public void UpdateUserOnesignalIDAsync(
        string appID, string userID, OneSignalIDRequest oneSignalIDRequest,
        Action<OneSignalIDResponse> callback, Action<ApiException> error) =>
        Operation("UpdateUserOnesignalID", Method.PUT, User + "/details/onesignalid", appID, userID)
            .Body(oneSignalIDRequest).Send(callback, error);

    /// <summary>
    /// Sends a whole Reference object, unlike UserRequest, whose ref is a string.
    /// </summary>
    public void UpdateUserReferenceAsync(
        string appID, string userID, UserRefRequest userRefRequest, Action<UserRefResponse> callback, Action<ApiException> error) =>
        Operation("UpdateUserReference", Method.POST, User + "/details/ref", appID, userID).Body(userRefRequest).Send(callback, error);
}
