namespace BrindleCove.Game.Company.Accounts.Facebook;

/// <param name="Permissions">Null: the vendor doesn't say.</param>
public sealed record FacebookToken(string Text, string UserId, IReadOnlyList<string>? Permissions);

/// <summary>How a sign-in with a window of the vendor ended.</summary>
/// <param name="Token">Who signed in, if nothing went wrong.</param>
public sealed record FacebookLoginResult(string? Error, bool IsCancelled, FacebookToken? Token);

/// <param name="Text">JSON, also of some errors.</param>
public sealed record FacebookAnswer(string? Error, string Text);

/// <summary>
/// The vendor's own library. Whoever has it puts a class of this kind round it and installs <see cref="FacebookInstaller"/>.
/// </summary>
public interface IFacebookPlatform
{
    bool IsInitialized { get; }
    bool IsLoggedIn { get; }

    /// <summary>None if nobody is signed in, or it has to be fetched anew.</summary>
    FacebookToken? CurrentAccessToken { get; }

    void Init(Action initialized);
    void ActivateApp();
    void SetDataProcessingOptions(string option, int country, int state);
    void SetAdvertiserTrackingEnabled(bool isOn);

    /// <param name="callback">Gets none if the vendor says nothing at all.</param>
    void LogIn(IReadOnlyList<string> permissions, Action<FacebookLoginResult?> callback);
    void LogOut();

    /// <param name="callback">Gets none if there is no new one.</param>
    void RefreshCurrentAccessToken(Action<FacebookToken?> callback);

    /// <summary>Asks for data of players.</summary>
    void Get(string query, Action<FacebookAnswer> callback);
}
