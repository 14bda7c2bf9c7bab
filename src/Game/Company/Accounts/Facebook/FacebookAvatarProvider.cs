/*
 * Answers requests for a player's picture from memory, then from the disk, then from the vendor,
 * and fills the nearer places on the way back. GetAvatarSprite picks the source. Fetch starts at
 * most one request at a time for an id and lets later callers wait in _activeRequests. The address
 * comes from AddFriendAvatarUrl or from the vendor's JSON answer, and Download gets the image
 * itself. Every started fetch is meant to end in Finish, which shares the result with all who
 * wait.
 */
using System.Collections;
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.Framework.Content.Configuration;

namespace BrindleCove.Game.Company.Accounts.Facebook;

/// <param name="picture">None: there is none.</param>
public delegate void AvatarRequest(Sprite? picture);

/// <summary>
/// Pictures of players from the vendor, each asked for once: it stays in memory while the game runs, and for some hours on the disk.
/// </summary>
public sealed class FacebookAvatarProvider : Service
{
    /// <summary>Below the data folder.</summary>
    public const string Path = "fb";

    private const int Side = 128;
    private const int Quality = 100;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IFacebookPlatform _platform = null!;

    // None: this player doesn't exist.
    private readonly Dictionary<string, Sprite?> _fbIdSpriteCache = [];
    /// <summary>
    /// An id stands here from the start of its fetch until Finish removes it, so its presence means
    /// that an answer is still due.
    /// </summary>
    private readonly Dictionary<string, List<AvatarRequest>> _activeRequests = [];
    private readonly Dictionary<string, string> _friendAvatarUrl = [];
    /// <summary>
    /// In seconds. At 0, Keep writes no files.
    /// </summary>
    private int _cacheDuration;

    /// <summary>
    /// The platform isn't among these, so it may still be starting when a picture is asked for;
    /// that is why IsInitialized is checked at each fetch.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() => [_configurationManager];

    /// <summary>Spares the question where the picture is.</summary>
    public void AddFriendAvatarUrl(string facebookId, string avatarUrl) => _friendAvatarUrl[facebookId] = avatarUrl;

    public static bool IsExistOnDisc(string facebookId) => Files.Exists(FileOf(facebookId));

    /// <param name="facebookId">Digits only; it becomes part of a file's name and of a question to the vendor.</param>
    /// <param name="request">
    /// Gets none if there is no picture. Called twice if the one on the disk is old and the vendor can be asked: with that one, and
    /// with what there is now.
    /// </param>
    public void GetAvatarSprite(string? facebookId, AvatarRequest request)
    {
        if (string.IsNullOrEmpty(facebookId) || !facebookId.All(char.IsAsciiDigit)) request(null);
        else if (_fbIdSpriteCache.TryGetValue(facebookId, out var known)) request(known);
        else if (ReadFile(facebookId) is { } stored)
        {
            // Only a fresh picture goes into memory. An old one is shown but left out, or the next
            // call would stop at the memory and not get as far as asking the vendor.
            var isFresh = IsYounger(FileOf(facebookId), _cacheDuration);
            if (isFresh) _fbIdSpriteCache[facebookId] = stored;
            request(stored);
            // Without this check, Fetch could answer null at once and take away the old picture
            // that the caller has just been given.
            if (!isFresh && _platform.IsInitialized) Fetch(facebookId, request);
        }
        else Fetch(facebookId, request);
    }

    protected override IEnumerator InitializeManager()
    {
        // With the usual values, a file 14,450 seconds old survives the clean-up (14,500) but
        // isn't fresh (14,400): it is shown first and then fetched anew.
        _cacheDuration = _configurationManager.GetIntConfiguration("Avatar.Facebook.CacheDuration", 14_400);
        CleanUpOldFiles(_configurationManager.GetIntConfiguration("Avatar.Facebook.CacheExpireDuration", 14_500));
        SetManagerReady();
        yield break;
    }

    private static string FileOf(string facebookId) => $"{Path}/{facebookId}.jpeg";

    /// <summary>
    /// The limit itself still counts as young: with 14,400 seconds, a file written at 12:00:00 is
    /// young up to and including 16:00:00.
    /// </summary>
    private static bool IsYounger(string file, int seconds) => Files.LastWrite(file).AddSeconds(seconds) >= Time.UtcNow;

    private static void CleanUpOldFiles(int expireSeconds)
    {
        try
        {
            // ToList ends the listing before the first file is deleted, so the folder doesn't
            // change while it is being read.
            foreach (var file in Files.List(Path).Where(file => !IsYounger(file, expireSeconds)).ToList()) Files.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogError("Cannot clean up old files. Check Details!", nameof(CleanUpOldFiles), e);
        }
    }

    private static Sprite? ReadFile(string facebookId)
    {
        try
        {
            // Null stands for a missing file and for one that can't be decoded. Either way the
            // caller goes on to Fetch, and a successful download writes the file again.
            return Files.ReadBytes(FileOf(facebookId)) is { } bytes && Texture2D.Decode(bytes) is { } texture
                ? Sprite.Of(texture, facebookId)
                : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogError("Cannot get avatar. Check Details!", nameof(GetAvatarSprite), e);
            return null;
        }
    }

    private void Fetch(string facebookId, AvatarRequest request)
    {
        if (_activeRequests.TryGetValue(facebookId, out var waiting))
        {
            waiting.Add(request);
            return;
        }
        // This holds even if the address is known already: nothing is downloaded before the
        // platform is initialized.
        if (!_platform.IsInitialized)
        {
            request(null); // the next one may be luckier
            return;
        }

        // The list must be in place before anything is sent. If an answer came back within the
        // call, Finish would find nobody waiting, and an entry added afterwards would keep the id
        // blocked.
        _activeRequests[facebookId] = [request];
        if (_friendAvatarUrl.GetValueOrDefault(facebookId) is { Length: > 0 } address) Download(facebookId, address);
        else _platform.Get($"/{facebookId}/picture?redirect=0", answer => OnFound(facebookId, answer));
    }

    private void OnFound(string facebookId, FacebookAnswer answer)
    {
        if (answer.Error == null && AddressIn(answer.Text) is { } address)
        {
            Download(facebookId, address);
            return;
        }
        if (answer.Error != null) App.Log(LogKind.Error, $"Can't get facebook avatar of {facebookId} .{answer.Error}");
        // Only this answer is remembered as "no picture". After other failures, or a mere
        // silhouette, the id stays out of memory and a later call asks again.
        if (answer.Error == "400 Bad Request" && answer.Text.Contains("does not exist", StringComparison.Ordinal))
            _fbIdSpriteCache[facebookId] = null;
        Finish(facebookId, null);
    }

    /// <summary>None if the player has no picture of their own.</summary>
    private static string? AddressIn(string text)
    {
        try
        {
            // The silhouette flag must be there and be false:
            // {"data":{"is_silhouette":false,"url":"x"}} gives x, while a missing flag or missing
            // data gives null. A value of the wrong kind throws InvalidOperationException, which
            // counts as no address.
            var data = JsonNode.Parse(text)?["data"];
            return data?["is_silhouette"]?.GetValue<bool>() == false ? data["url"]?.GetValue<string>() : null;
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            return null;
        }
    }

    private void Download(string facebookId, string address) => Http.Send(new HttpRequest("GET", address), call =>
        Finish(facebookId, call is { End: HttpEnd.Finished, Status: < 400 } ? Texture2D.Decode(call.Body) : null));

    private void Finish(string facebookId, Texture2D? texture)
    {
        Sprite? sprite = null;
        if (texture != null)
        {
            // Resized before the sprite and the file are made, so memory and disk hold the same
            // size.
            texture.ResizeTexture(Side, Side);
            _fbIdSpriteCache[facebookId] = sprite = Sprite.Of(texture, facebookId);
            Keep(facebookId, texture);
        }
        // Taken out before the callbacks run: one that asks for the same id again then starts a
        // new fetch, and doesn't add to the list being gone through.
        _activeRequests.Remove(facebookId, out var waiting);
        foreach (var request in waiting ?? []) request(sprite);
    }

    private void Keep(string facebookId, Texture2D texture)
    {
        if (_cacheDuration == 0) return;
        try
        {
            // Writing renews the file's age. If it fails, only the copy on the disk is lost, as
            // the sprite is in memory already.
            Files.WriteBytes(FileOf(facebookId), texture.ToJpeg(Quality));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogError("Cannot keep avatar. Check Details!", nameof(Keep), e);
        }
    }

    private static void LogError(string message, string method, Exception e) =>
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(FacebookAvatarProvider), method, e.GetExtra());
}
