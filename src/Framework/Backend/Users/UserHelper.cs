/*
 * Sends account requests for the current player to the user service and hands each answer to the
 * caller's callback. App id and player id are read from the shared client at every call, so a
 * request goes out for whoever the client holds at that moment. Linking and merging an identity
 * first pass through Prove, which builds the signed body; the other calls pass their arguments
 * straight on.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Backend.Sync;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>Asks the user service on behalf of the player.</summary>
public sealed class UserHelper(WispCoreClient client)
{
    /// <summary>
    /// Made once for the class; it takes the error when details are asked for without an error
    /// callback.
    /// </summary>
    private static readonly Action<ApiException> ErrorHandling = UnhandledErrors.LogFor(nameof(UserHelper));

    private string AppId => client.config.AppId;

    /// <summary>Links an identity that leads to nobody yet. Without an error callback, errors are logged.</summary>
    public void addVendorAsync(
        VendorType vendor, string vendorUserId, string? vendorToken, VendorAuthenticationType type, Action<AddVendorResponse> callback,
        Action<ApiException>? error = null) =>
        client.UsersApi.AddUserVendorAsync(
            AppId, client.appuid, Prove(vendor, vendorUserId, vendorToken ?? "", type), callback, error ?? LogMissingVendor);

    /// <inheritdoc cref="addVendorAsync(VendorType, string, string?, VendorAuthenticationType, Action{AddVendorResponse},
    /// Action{ApiException}?)"/>
    public void addVendorAsync(
        VendorType vendor, string vendorUserId, VendorAuthenticationType type,
        Action<AddVendorResponse> callback, Action<ApiException>? error = null) =>
        addVendorAsync(vendor, vendorUserId, "", type, callback, error);

    /// <summary>Moves an identity here from the player it leads to. One that leads here already is a success.</summary>
    public void mergeVendorAsync(
        VendorType vendor, string vendorUserId, string? vendorToken, VendorAuthenticationType type, Action<MergeVendorResponse> callback,
        Action<ApiException> error) =>
        client.UsersApi.MergeUserVendorAsync(AppId, client.appuid, Prove(vendor, vendorUserId, vendorToken, type), callback, e =>
        {
            // This refusal is known only by its text, matched with case. The callback then gets an
            // empty MergeVendorResponse, so callers can't count on data from the service in it.
            // Any other wording goes to the error callback.
            if (e.Message.Contains("same userbase", StringComparison.Ordinal)) callback(new MergeVendorResponse());
            else error(e);
        });

    public void getUserDetails(Action<UserDetailsResponse> callback, Action<ApiException>? error = null) =>
        client.UsersApi.GetUserDetailsAsync(AppId, client.appuid, callback, error ?? ErrorHandling);

    public void UpdateReferrer(UserRefRequest request, Action<UserRefResponse> callback, Action<ApiException> error) =>
        client.UsersApi.UpdateUserReferenceAsync(AppId, client.appuid, request, callback, error);

    /// <summary>
    /// App id, name and player id are all strings, so the compiler won't notice a swap: here the
    /// name stands before the player id.
    /// </summary>
    public void CreateAuxUserAsync(string auxName, AuxUserIDRequest request, Action<Aux> callback, Action<ApiException> error) =>
        client.UsersApi.CreateUserAuxNameAsync(AppId, auxName, client.appuid, request, callback, error);

    /// <summary>Deletes the player for good.</summary>
    public void SelfOptOut(string? appleAccessToken, Action<UserDeleteResponse> callback, Action<ApiException> error) =>
        client.UsersApi.DeleteUserAsync(
            AppId, client.appuid, new UserDeleteRequest { appleaccesstoken = appleAccessToken }, callback, error);

    /// <summary>
    /// Linking turns a missing token into "" beforehand, while merging hands null through as it is.
    /// </summary>
    private UserRequest Prove(VendorType vendor, string vendorUserId, string? vendorToken, VendorAuthenticationType type)
    {
        var builder = VendorFactory.Create(vendor);
        // The same type goes into the signature, the number and the parameters, so the three
        // agree. It travels as its enum number: renumbering VendorAuthenticationType would change
        // what is sent.
        return new UserRequest
        {
            credentials = builder.getSignedRequest(vendorUserId, client.config.GetVendorSecret(vendor), vendorToken, type),
            uvid = vendorUserId,
            vid = vendor.ToCachedString(),
            vat = (int)type,
            vap = builder.getAuthParameters(type),
        };
    }

    /// <summary>
    /// Stands in only when linking was asked for without an error callback; the caller then hears
    /// nothing of the failure.
    /// </summary>
    private static void LogMissingVendor(ApiException e) => LogManager.sendLogErrorEvent(
        "Cannot add user vendor. Check Details!", LogPriority.HIGH, nameof(UserHelper), nameof(addVendorAsync), e.GetExtra());
}
