/*
 * Reads and writes players' documents as JSON trees: each method builds one HTTP operation, passes
 * path values by position, adds query values or a body, and gives both callbacks to Send. Reads
 * cover one player, one schema, a list or several players. Writes go out either as PUT with a body
 * or as PATCH with a list of Patch entries, and only the PATCH can carry a session.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.JsonTree;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.CustomdataService;

/// <summary>Documents of players, one for each schema. The save has a schema for each of its keywords.</summary>
public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled)
{
    /// <summary>
    /// Also the prefix for the calls on one schema, which append /{schemaID}.
    /// </summary>
    private const string Documents = "/apps/{appID}/users/{userID}/data";

    /// <summary>
    /// Names no schema, so the single JsonObject stands for the player's data as a whole.
    /// </summary>
    public void GetUserDataAsync(string appID, string userID, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("GetUserData", Method.GET, Documents, appID, userID).Send(callback, error);

    public void GetUserDataBySchemaAsync(
        string appID, string userID, string schemaID, string? fields, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("GetUserDataBySchema", Method.GET, Documents + "/{schemaID}", appID, userID, schemaID)
            .Query("fields", fields).Send(callback, error);

    /// <summary>
    /// The numbers are zero-based argument positions: schemaID is passed third but stands last in
    /// the path. For "a", "u1", "save", "friends" the path is
    /// /apps/a/users/u1/lists/friends/data/save; without them list and schema would be swapped.
    /// </summary>
    public void GetUserListCustomDataAsync(
        string appID, string userID, string schemaID, string listID, string? fields,
        Action<Dictionary<string, JsonObject>> callback, Action<ApiException> error) =>
        Operation("GetUserListCustomData", Method.GET, "/apps/{appID}/users/{userID}/lists/{3:listID}/data/{2:schemaID}",
            appID, userID, schemaID, listID)
            .Query("fields", fields).Send(callback, error);

    /// <summary>
    /// users is nullable by type yet goes through RequiredQuery, because the path names no player;
    /// callers should always give it.
    /// </summary>
    public void GetUsersDataAsync(
        string appID, string schemaID, string? users, string? fields,
        Action<Dictionary<string, JsonObject>> callback, Action<ApiException> error) =>
        Operation("GetUsersData", Method.GET, "/apps/{appID}/data/{schemaID}", appID, schemaID)
            .Query("fields", fields).RequiredQuery("users", users).Send(callback, error);

    /// <param name="session">Of the game that saves. The backend refuses if another one has begun since; without it, it never does.</param>
    public void PatchUserDataBySchemaAsync(
        string appID, string userID, string schemaID, string? fields, List<Patch> patch,
        Action<JsonObject> callback, Action<ApiException> error, string? session = null) =>
        Operation("PatchUserDataBySchema", Method.PATCH, Documents + "/{schemaID}", appID, userID, schemaID)
            .Query("fields", fields).Query("session", session).Body(patch).Send(callback, error);

    /// <summary>
    /// The body is typed as object, so the compiler does not check its shape.
    /// </summary>
    public void UpdateUserDataAsync(string appID, string userID, object body, Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("UpdateUserData", Method.PUT, Documents, appID, userID).Body(body).Send(callback, error);

    /// <summary>
    /// Sends a document body where PatchUserDataBySchemaAsync sends a list of changes to the same
    /// path. It takes no session, so a save that relies on the refusal described there must use the
    /// patch.
    /// </summary>
    public void UpdateUserDataBySchemaAsync(
        string appID, string userID, string schemaID, string? fields, object body,
        Action<JsonObject> callback, Action<ApiException> error) =>
        Operation("UpdateUserDataBySchema", Method.PUT, Documents + "/{schemaID}", appID, userID, schemaID)
            .Query("fields", fields).Body(body).Send(callback, error);
}
