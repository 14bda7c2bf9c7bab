using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Framework.Backend.Users;

/// <summary>
/// Who plays on this device, as the preferences know it: the identity that logs in, the player it led to, and what the
/// backend last said against them. Identities of another environment don't count.
/// </summary>
internal sealed class PlayerIdentity(string appId, DevelopmentPlatform platform, string? forced)
{
    public const string DeviceIdKey = "DeviceUniqueIdentifier";
    public const string PlayerIdKey = "WispAppUserID";
    internal const string UniqueIdKey = "WispUniqueIdentifier";

    private const string PlatformKey = "DevelopmentPlatform";
    private const string OfflinePlayerKey = "WispAppIsMockUser";
    private const string ProtectedKey = "IsProtectedUser";
    private const string OptOutKey = "Pelko.User.IsOptOut";
    private const string AccountExpectedKey = "WispAccountExpected";

    /// <summary>The identity was made on this start, or brought back without its player.</summary>
    public bool IsNew { get; private set; }

    /// <summary>The preferences were lost, but it is still known who plays.</summary>
    public bool IsPlayerRestored { get; private set; }

    /// <summary>The player began without the backend and has no account there yet.</summary>
    public bool IsOfflinePlayer => Preferences.Has(OfflinePlayerKey);

    /// <summary>
    /// The identity leads to an account, and only the backend knows to which: without it nobody may begin anew in its name.
    /// </summary>
    public bool IsAccountExpected => Preferences.Has(AccountExpectedKey);

    public bool IsOptedOut => Preferences.Has(OptOutKey);

    public bool IsBanned => HasPlayerId && Preferences.Has(BannedKey);
    public bool IsLocked => HasPlayerId && Preferences.Has(LockedKey);

    public bool HasPlayerId => Preferences.Has(PlayerIdKey) && IsOfThisPlatform;

    /// <summary>The identity has led to an account at least once.</summary>
    public bool HadAccount => !IsNew && !IsOfflinePlayer && (HasPlayerId || IsAccountExpected);

    /// <summary>As whom they have played here so far, also if another has played since; -1 if they haven't.</summary>
    public long FormerNumber => KnownPlayers.Find(KnownPlayers.MarkOf(GetUniqueId()))?.Number ?? -1;

    /// <summary>From the backend, or from the game for a player who began without it. None until then.</summary>
    public string? PlayerId => HasPlayerId ? Preferences.GetText(PlayerIdKey) : null;

    private string BannedKey => "Banned:" + PlayerId;
    private string LockedKey => "Locked:" + PlayerId;
    private bool IsOfThisPlatform => !Preferences.Has(PlatformKey) || Preferences.GetText(PlatformKey) == platform.ToString();

    /// <summary>Whoever knows it can log in as the player. Makes one if there is none.</summary>
    public string GetUniqueId()
    {
        if (!string.IsNullOrEmpty(forced)) return forced;
        if (!Preferences.Has(UniqueIdKey) || !IsOfThisPlatform) FindOrMake();
        else
        {
            UserProtectionHelper.SetUniqueID(Preferences.GetText(UniqueIdKey), appId);
            UserProtectionHelper.Keep(PlayerIdKey, PlayerId);
            if (PlayerId is { } player) KnownPlayers.Note(Preferences.GetText(UniqueIdKey), player);
            if (Preferences.Has(DeviceIdKey)) UserProtectionHelper.Keep(DeviceIdKey, Preferences.GetText(DeviceIdKey));
        }
        if (!Preferences.Has(PlatformKey)) Preferences.Set(PlatformKey, platform.ToString());
        return Preferences.GetText(UniqueIdKey);
    }

    public void SetUniqueId(string id)
    {
        Preferences.Set(UniqueIdKey, id);
        Preferences.Delete(PlayerIdKey);
        Preferences.Delete(AccountExpectedKey);
        UserProtectionHelper.SetUniqueID(id, appId);
        UserProtectionHelper.Keep(PlayerIdKey, null);
    }

    public void ForgetUniqueId()
    {
        Preferences.Delete(UniqueIdKey);
        Preferences.Delete(PlayerIdKey);
        UserProtectionHelper.Keep(PlayerIdKey, null);
    }

    /// <summary>Another player goes on here, who has an account.</summary>
    public void ChangeTo(string uniqueId)
    {
        SetUniqueId(uniqueId);
        Preferences.Set(AccountExpectedKey, 1);
        Preferences.Flush();
    }

    public void SetPlayerId(string id)
    {
        Preferences.Set(PlayerIdKey, id);
        Preferences.Delete(AccountExpectedKey);
        Preferences.Flush();
        UserProtectionHelper.Keep(PlayerIdKey, id);
        KnownPlayers.Note(GetUniqueId(), id);
    }

    /// <summary>The identity now leads to another player than before.</summary>
    public void ForgetPlayerId()
    {
        Preferences.Delete(PlayerIdKey);
        Preferences.Set(AccountExpectedKey, 1);
        Preferences.Flush();
        UserProtectionHelper.Keep(PlayerIdKey, null);
    }

    public void BeginOffline(string playerId)
    {
        Preferences.Set(OfflinePlayerKey, 1);
        UserProtectionHelper.Keep(OfflinePlayerKey, "1");
        SetPlayerId(playerId);
    }

    public void EndOffline()
    {
        Remove(OfflinePlayerKey);
        UserProtectionHelper.Keep(OfflinePlayerKey, null);
    }

    /// <summary>True once, after the identity was brought back.</summary>
    public bool TakeRestoredMark()
    {
        if (!Preferences.Has(ProtectedKey)) return false;
        Remove(ProtectedKey);
        return true;
    }

    public void SetBanned(bool on) => Mark(BannedKey, on);
    public void SetLocked(bool on) => Mark(LockedKey, on);
    public void OptOut() => Mark(OptOutKey, true);

    private static void Mark(string key, bool on)
    {
        if (!on)
        {
            Remove(key);
            return;
        }
        Preferences.Set(key, 1);
        Preferences.Flush();
    }

    private static void Remove(string key)
    {
        Preferences.Delete(key);
        Preferences.Flush();
    }

    // An identity of another environment must not be brought back here: only lost preferences call for it.
    private void FindOrMake()
    {
        IsNew = true;
        var isLost = !Preferences.Has(UniqueIdKey) && UserProtectionHelper.HasKey(appId);
        var (player, isOffline) = isLost
            ? (UserProtectionHelper.Kept(PlayerIdKey), UserProtectionHelper.Kept(OfflinePlayerKey) != null)
            : (null, false);
        SetUniqueId(isLost ? UserProtectionHelper.GetUniqueID(appId) : RandomIds.Make());
        Preferences.Set(PlatformKey, platform.ToString());
        if (isLost) Mark(ProtectedKey, true);
        if (player == null) return; // somebody new, or their very first start was killed: nothing was lost
        Losses.NotePreferences();

        // Their save lies beside the lost file, and may be newer than the copy in the cloud.
        (IsNew, IsPlayerRestored) = (false, true);
        if (UserProtectionHelper.Kept(DeviceIdKey) is { } device) Preferences.Set(DeviceIdKey, device);
        if (isOffline) BeginOffline(player);
        else SetPlayerId(player);
    }
}
