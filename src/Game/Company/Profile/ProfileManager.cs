using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.DataSelection;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Accounts.Facebook;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Company.Profile;

public sealed class ProfileManager : Manager, IProfileManager, IPlayerFaces, IDataResettable
{
    internal const int FacebookAvatar = 1;

    /// <summary>Worn by whoever owns none.</summary>
    internal const int UsualAvatar = 10;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ProfileAvatarProvider _avatarProvider = null!;
    [Inject(Optional = true)] private readonly FacebookAvatarProvider? _facebookAvatars = null;

    private readonly AvatarRegistry _registry = new();
    private ProfileAvatarInfoCollection _avatarInfoCollection = new();
    private ProfileModel _profileModel = new();
    private bool _isDirty;

    private string SelfUserId => _userManager.GetWispAppUID();
    /// <summary>
    /// Null while there is no record: LoadData then falls back to the default name and a picked
    /// face, and SaveData writes nothing.
    /// </summary>
    private WispCommonData? Record => _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON);

    /// <summary>
    /// InitializeManager already works with these: it reads level, inventory and record, and
    /// registers the player's name for the texts.
    /// </summary>
    public override IReadOnlyList<IService?> GetDependencies() =>
        [_dataManager, _inventoryManager, _localizationManager, _levelManager, _userManager];

    public string GetUsername() => _profileModel.Username;
    /// <summary>
    /// Compares the stored key and not the shown text, so the answer doesn't depend on the
    /// language.
    /// </summary>
    public bool ShouldChangeName() => GetUsername() == UsernameValidityChecker.DefaultName;
    public string GetShownName() => PlayerLook.NameOf(GetUsername(), _localizationManager);
    public string GetFacebookId() => Record?.FacebookId ?? "";
    public int GetFacebookAvatarType() => FacebookAvatar;
    public int GetAvatarType() => _profileModel.AvatarType;
    public IReadOnlyList<ProfileAvatarInfo> GetAllAvatarInfoList() => _avatarInfoCollection.ProfileAvatarInfoList;
    public string GetAvatarName(int type) => _localizationManager.GetLocalizedString(GetAvatarInfo(type)?.Name);
    public string GetAvatarDescription(int type) => _localizationManager.GetLocalizedString(GetAvatarInfo(type)?.Description);
    /// <summary>
    /// The Facebook face counts as owned without an entry in the inventory.
    /// </summary>
    public bool IsAvatarBought(int type) => type == FacebookAvatar || _inventoryManager.GetValue(ExchangeType.Avatar, type) > 0;

    /// <summary>None before the service is Ready, and for a type that doesn't exist.</summary>
    public ProfileAvatarInfo? GetAvatarInfo(int type) =>
        IsReady() ? _avatarInfoCollection.ProfileAvatarInfoByType.GetValueOrDefault(type) : null;

    public bool ChangeUsername(string? username)
    {
        // The current name typed again gives NoChange, so the result is false, nothing is saved
        // and no signal is fired.
        if (UsernameValidityChecker.IsUsernameValid(username, GetUsername()) != UsernameValidityResponseType.Success) return false;
        SetName(username!);
        SaveChange();
        _signalBus.Fire(new UserNameChangedSignal(SelfUserId));
        return true;
    }

    public bool ChangeAvatar(int avatarType)
    {
        _profileModel.AvatarType = avatarType;
        // Model and record are done before the signal, so a listener that asks for the type gets
        // the new one.
        SaveChange();
        _signalBus.Fire(new UserAvatarChangedSignal(SelfUserId));
        return true;
    }

    public void UpdateAvatarInfo(string userId, int avatarId, string? facebookId, long updateTime, int lastGoldPassId)
    {
        if (_registry.Update(userId, avatarId, facebookId, updateTime, lastGoldPassId))
            _signalBus.Fire(new UserAvatarChangedSignal(userId));
    }

    public AvatarInfo GetUserAvatarInfo(string userId)
    {
        // The player's own entry is renewed from the model just before it is read, stamped with
        // the server's time. For anybody else the registry answers with what it has.
        if (userId == SelfUserId) UpdateAvatarInfo(userId, GetAvatarType(), GetFacebookId(), Timestamp.GetServerTimeInSeconds(), -1);
        return _registry.Get(userId);
    }

    public void SetImageSprite(Image? image, int type, Action<bool>? callback = null) =>
        SetImageSprite(image, type, GetFacebookId(), "", callback);

    public void SetImageSprite(Image? image, int type, string? facebookId, string userId, Action<bool>? callback = null)
    {
        if (!image.IsAlive()) return;
        if (type == FacebookAvatar && _facebookAvatars != null)
            _facebookAvatars.GetAvatarSprite(facebookId, sprite => SetOwnPicture(image, sprite, userId, callback));
        else if (type == FacebookAvatar) SetRandomAvatarToUser(image, userId, callback);
        else if (GetAvatarInfo(type) is { } avatar) _avatarProvider.SetAvatar(image, avatar.Thumbnail, callback);
    }

    public void SetImageSpriteToCurrentAvatar(Image? image, Action<bool>? callback = null) =>
        SetImageSprite(image, GetAvatarType(), callback);

    public void SetImageSpriteToNobody(Image? image) => _avatarProvider.SetStandIn(image, "", []);

    public void Show(WispCommonData? player, Image face, Label name, Label level)
    {
        (name.Text, level.Text) = (NameOf(player), PlayerLook.LevelOf(player));
        SetImageSprite(face, player?.AvatarId ?? 0);
    }

    public string NameOf(WispCommonData? player) => PlayerLook.NameOf(player?.Name, _localizationManager);

    /// <summary>For somebody whose own picture can't be had.</summary>
    public void SetRandomAvatarToUser(Image? image, string userId, Action<bool>? callback) => _avatarProvider.SetStandIn(
        image, userId == SelfUserId ? "" : userId,
        _avatarInfoCollection.ProfileAvatarInfoList.FindAll(avatar => avatar.LevelRequirement < 1), callback);

    /// <summary>
    /// Can be run again at any time, since owned faces are skipped. At level 5 a face that requires
    /// 5 is given, one that requires 6 is not.
    /// </summary>
    public void GiveMissingAvatars()
    {
        var level = _levelManager.GetLevel();
        foreach (var avatar in _avatarInfoCollection.ProfileAvatarInfoList)
            if (level >= avatar.LevelRequirement && !IsAvatarBought(avatar.Type))
                _inventoryManager.SetValue(ExchangeType.Avatar, avatar.Type, 1);
    }

    public IEnumerator ResetData()
    {
        _profileModel = new();
        // The new model has this name already; the call is needed for the text replacement, which
        // would otherwise keep the old name.
        SetName(UsernameValidityChecker.DefaultName);
        // Without the flag SaveData would return at once and the record would keep the old name
        // and face. The type written is 0, so the next LoadData picks a face again.
        _isDirty = true;
        Save();
        yield break;
    }

    public override void LoadData()
    {
        var record = Record;
        SetName(record?.Name is { Length: > 0 } name ? name : UsernameValidityChecker.DefaultName);
        _profileModel.AvatarType = record?.AvatarId ?? 0;
        // A stored face is kept and there is nothing to save. With 0 one is picked below and
        // marked for saving, or the next start might pick a different one.
        if (_profileModel.AvatarType > 0) return;
        _profileModel.AvatarType = PickOwnedAvatar();
        _isDirty = true;
    }

    // Only what was changed here: others write into the same record.
    public override void SaveData(bool isImmediate)
    {
        // Without a record the flag stays set, so a later save still writes the change.
        if (!_isDirty || Record is not { } record) return;
        _isDirty = false;
        (record.Name, record.AvatarId) = (_profileModel.Username, _profileModel.AvatarType);
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, record, isImmediate);
    }

    /// <summary>
    /// The table has to be there before InitializeManager, because GiveMissingAvatars goes through
    /// it.
    /// </summary>
    protected override IEnumerator PreloadAssets() => ReadTable<ProfileAvatarInfoCollection>(avatars => _avatarInfoCollection = avatars);

    protected override IEnumerator InitializeManager()
    {
        // Comes before LoadData, as PickOwnedAvatar draws from the inventory: a new player would
        // own nothing yet and end up with the usual face.
        GiveMissingAvatars();
        LoadData();
        SetManagerReady();
        Save(); // others shall see the face that was picked for the player, too
        yield break;
    }

    private void SetOwnPicture(Image image, Sprite? sprite, string userId, Action<bool>? callback)
    {
        // Looked at once more, since the picture may arrive when the image no longer exists.
        if (!image.IsAlive()) return;
        if (sprite == null)
        {
            SetRandomAvatarToUser(image, userId, callback);
            return;
        }
        image.Sprite = sprite;
        callback?.Invoke(true);
    }

    /// <summary>
    /// Names are to be set through here and not on the model alone, or texts that mention the
    /// player would go on with the former name.
    /// </summary>
    private void SetName(string name)
    {
        _profileModel.Username = name;
        _localizationManager.AddOrUpdateGlobalReplacement(PlayerPlaceholders.OwnName, PlayersWords.ToLine(name));
    }

    /// <summary>At once: others may meet the player in the next moment.</summary>
    private void SaveChange()
    {
        _isDirty = true;
        SaveData(true);
    }

    private int PickOwnedAvatar()
    {
        var owned = _inventoryManager.GetInventoryOfType(ExchangeType.Avatar)?.Where(avatar => avatar.Value > 0)
            .Select(avatar => avatar.Key).ToList() ?? [];
        // Type 10 is the way out both when nothing is owned and when the drawn key is not a
        // number. With three owned faces the index drawn is 0, 1 or 2.
        return owned.Count == 0 ? UsualAvatar : TryParseAvatarType(owned[Chance.Looks.Next(0, owned.Count)]);
    }

    private static int TryParseAvatarType(string text) => text.ParseOrDefault(UsualAvatar);
}
