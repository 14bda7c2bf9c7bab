using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data.Saving;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Start.MainScene;

namespace BrindleCove.Game.Company.Rescue;

/// <summary>
/// When the backend has lost its store, each game goes on with the save on its device. This brings everybody back into the harbour
/// book who has played on this device and had a page there, or nobody could reach them, and tells the player what is missing. Whoever
/// wants no company misses nothing.
/// </summary>
public sealed class StoreRescue : Service
{
    private const string NameSetting = "StoreName";
    private const string KnownKey = "Backend.Store";

    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly WispConfig _config = null!;
    [Inject] private readonly PlayerRescue _playerRescue = null!;
    [Inject] private readonly LossNotice _lossNotice = null!;
    [Inject] private readonly CompanySwitch _companySwitch = null!;

    private bool _isRunning;

    /// <summary>Each backend that is played with has a store of its own. The game's has another address each time.</summary>
    private string PlaceOfName => IsShared ? $"{KnownKey} {_config.Endpoint}" : KnownKey;

    /// <summary>Whoever loses the preferences may have lost the store with them.</summary>
    private string PlaceOfCopy => $"{PlaceOfName}@{KnownPlayers.MarkOf(_userManager.GetWispUniqueIdentifier())}";

    private bool IsShared => _userManager.IsBackendShared();

    public override IReadOnlyList<IService?> GetDependencies() => [_userManager];

    public override void Dispose() => _userManager.OnWispConnect -= Look;

    protected override IEnumerator InitializeManager()
    {
        _userManager.OnWispConnect += Look;
        if (_userManager.PelkoStatus == PelkoStatus.Online) Look();
        SetManagerReady();
        yield break;
    }

    private void Look()
    {
        if (_isRunning || _userManager.getSettings(NameSetting) is not { Length: > 0 } name) return;
        var known = _playerPreferences.GetText(PlaceOfName, UserProtectionHelper.Kept(PlaceOfCopy) ?? "");

        // Stores had no names once. A player whom this one doesn't know has played with another.
        var isOther = known.Length > 0 ? known != name : _userManager.client!.IsMadeAnew && !IsShared;
        if (isOther) StartRoutine(Rescue(name));
        else Remember(name);
    }

    /// <summary>If the game ends before all are safe, the next start does it once more.</summary>
    private IEnumerator Rescue(string name)
    {
        _isRunning = true;
        var isComplete = true;
        foreach (var player in KnownPlayers.All.Where(player => player.HasPage))
        {
            bool? isSafe = null;
            _playerRescue.Run(player, result => isSafe = result);
            while (isSafe == null) yield return null;
            isComplete &= isSafe.Value;
        }

        _isRunning = false;
        if (!isComplete) yield break;
        if (_companySwitch.IsOn) _lossNotice.Tell(_userManager.IsSettingOn("IsStoreCopied") ? Loss.NewsOfNeighbours : Loss.Neighbours);
        Remember(name);
    }

    private void Remember(string name)
    {
        _playerPreferences.Set(PlaceOfName, name);
        UserProtectionHelper.Keep(PlaceOfCopy, name);
        Preferences.Flush();
    }
}
