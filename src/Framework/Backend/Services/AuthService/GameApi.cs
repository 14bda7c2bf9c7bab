/*
 * Obtains a Token by posting a TokenInput as the body. Both methods take and answer the same types
 * and differ in operation name and endpoint, /oauth2/token or /oauth/token, whose paths have no
 * app id.
 */
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Transport;

namespace BrindleCove.Framework.Backend.Services.AuthService;

public sealed class GameApi(ApiClient apiClient, bool RetryEnabled) : ServiceApi(apiClient, RetryEnabled)
{
    public void CreateOauth2TokenAsync(TokenInput tokenInput, Action<Token> callback, Action<ApiException> error) =>
        Operation("CreateOauth2Token", Method.POST, "/oauth2/token").Body(tokenInput).Send(callback, error);

    public void CreateOauthTokenAsync(TokenInput tokenInput, Action<Token> callback, Action<ApiException> error) =>
        Operation("CreateOauthToken", Method.POST, "/oauth/token").Body(tokenInput).Send(callback, error);
}
