using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Patches;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>
/// The save on this device: one document. Turning it into text is the only part of a write that the game waits for,
/// unless it is about to be paused or to end, or the player has got another id.
/// </summary>
public sealed class LocalDataStorage : IDataStorage
{
    /// <summary>So often it looks, a second apart, whether the save can be opened. Then an older copy has to do.</summary>
    private const int MostLooks = 10;

    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly VersionUpdater _versionUpdater = null!;
    [Inject] private readonly List<ISaveCompanion> _companions = [];
    [Inject] private readonly Losses _losses = null!;

    private readonly ChangedKeywords _changed = new();
    private readonly SaveText _text = new();
    private List<ResultHandler> _waiting = [];
    private PelkoDataModel _dataModel = new();
    private SavePoint _last = SavePoint.BeginLine();
    private SaveCopies? _copies;
    private long _storedNumber;
    private bool _isOpen;
    private bool _isWriting;

    [Inject(Id = IDataStorage.EnableLoadId)] public bool EnableLoad { get; private set; }
    [Inject(Id = IDataStorage.EnableSyncId)] public bool EnableSync { get; private set; }
    public bool IsReady { get; private set; }

    private SaveCopies Copies => _copies ??= new(_userManager.GetWispAppUID());

    public void Clear(ResultHandler callback)
    {
        // Whatever is still on its way to the disk mustn't bring the save back.
        DiskQueue.Current.Finish();
        Copies.Delete();
        _changed.Clear();
        Begin(new());
        callback(true);
    }

    public void InitEmpty(ResultHandler callback)
    {
        _losses.Forget(Loss.Save); // another copy takes the place of what was read
        _changed.AddAll();
        Begin(new());
        IsReady = true;
        callback(true);
    }

    public void InitWithData(string data, ResultHandler callback)
    {
        Begin(JsonSupport.LoadFromString<PelkoDataModel>(data));
        IsReady = true;
        callback(true);
    }

    public void LoadData(LoadDataHandler callback) => LoadData(callback, looks: 1);

    private void LoadData(LoadDataHandler callback, int looks)
    {
        if (!EnableLoad)
        {
            callback(DataStorageLoadResult.Disabled);
            return;
        }
        var copy = Copies.Read();
        var isPatient = looks < MostLooks && (Copies.IsSaveUnread || (copy == null && Copies.IsAnyUnread));
        var owner = copy?.Document.AppUserId ?? Copies.AppUserId;
        if (isPatient || (copy == null && Copies.IsAnyHeld) || _companions.Exists(companion => companion.IsHeld(owner)))
        {
            // A new game mustn't take the place of one that only can't be opened just now.
            Routine.Start(LoadAgain(callback, looks + 1));
            return;
        }

        Copies.SetUnreadableAside();
        if (copy is not (var document, var text, var isBackup))
        {
            callback(DataStorageLoadResult.Failed);
            return;
        }
        if (isBackup) _losses.Note(Loss.Save);

        // Saves that were written before they had numbers begin a line now.
        var last = string.IsNullOrEmpty(document.SaveLine) ? SavePoint.BeginLine() : new SavePoint(document.SaveLine, document.SaveNumber);
        Open(document, last, owner);
        if (owner != Copies.AppUserId) Move(); // it couldn't when they got their new id
        var records = new Dictionary<string, SerializableData>();
        CopyAllData(records);
        _versionUpdater.StartVersionControl(
            VersionUpdater.LocalDataSource, records,
            patched => Accept(patched, callback),
            () =>
            {
                // The cloud's copy may take its place now, but a mended patch could still save this one.
                DamagedFile.KeepCopy(Copies.FilePath, text);
                callback(DataStorageLoadResult.UpdaterFailed);
            });
    }

    private IEnumerator LoadAgain(LoadDataHandler callback, int looks)
    {
        yield return JsonSupport.WaitForNextLook();
        LoadData(callback, looks);
    }

    public void SyncData(ResultHandler? callback)
    {
        if (!EnableSync)
        {
            callback?.Invoke(false);
            return;
        }
        _waiting.Add(callback ?? (_ => { })); // who wants no answer still wants the write
        if (!_isWriting) WriteChanges().Forget();
    }

    public bool SyncDataNow()
    {
        if (!EnableSync) return false;
        DiskQueue.Current.Finish();

        // It can't be known yet how a write under way went, so everything that it held is written once more.
        if (_isWriting) _changed.AddAll();
        if (_changed.IsEmpty) return true;
        var keywords = _changed.TakeAll();
        var state = _last.Next;
        return Conclude(PrepareWrite(keywords, state).RunNow(), keywords, state);
    }

    public T? GetData<T>(string keyword) where T : SerializableData => GetData(keyword) as T;

    public SerializableData GetData(string keyword) => _dataModel.GetData(keyword);

    public bool SetData(string keyword, SerializableData record)
    {
        _dataModel.SetData(keyword, record);
        _changed.Add(keyword);
        return true;
    }

    public void CopyAllData(IDictionary<string, SerializableData> into)
    {
        foreach (var keyword in WispDataConstants.dataSyncKeywords) into[keyword] = _dataModel.GetData(keyword);
    }

    /// <summary>
    /// The old files stay until the next save. By then the player is known by the new id, so that a kill in between loses nothing. A save
    /// that can't be written now, or was never read, moves at the next start.
    /// </summary>
    public void ResetDataSource()
    {
        _copies = null;
        if (!_isOpen) return;
        Move();
        SyncDataNow();
    }

    /// <summary>The save was opened under another id than the player has now.</summary>
    private void Move()
    {
        foreach (var companion in _companions) companion.OnSaveMoved(Copies.AppUserId);
        _changed.AddAll();
    }

    private void Begin(PelkoDataModel document)
    {
        // Without a version it would pass for one of whichever version reads it first, and miss the patches in between.
        document.Common.Version = _versionUpdater.InstalledVersion.ToString();
        Open(document, SavePoint.BeginLine(), Copies.AppUserId);
    }

    private void Open(PelkoDataModel document, SavePoint last, string owner)
    {
        _isOpen = true;
        _dataModel = document;
        _text.Forget();
        _last = last;
        _storedNumber = last.Number;
        foreach (var companion in _companions) companion.OnSaveOpened(owner, last);
    }

    private void Accept(IReadOnlyDictionary<string, SerializableData>? patched, LoadDataHandler callback)
    {
        foreach (var (keyword, record) in patched ?? new Dictionary<string, SerializableData>()) SetData(keyword, record);
        IsReady = true;
        callback(DataStorageLoadResult.Success);
    }

    private async Task WriteChanges()
    {
        while (_waiting.Count > 0)
        {
            var callbacks = _waiting;
            _waiting = [];
            var isStored = _changed.IsEmpty || await WriteOnce();
            if (!isStored)
            {
                // Whoever has come meanwhile would wait for a write that nobody begins.
                callbacks.AddRange(_waiting);
                _waiting = [];
            }
            foreach (var callback in callbacks) callback(isStored);
            if (!isStored || _isWriting) return; // a callback may have begun the next write, which goes on from here

            // The game has gone on since these were handed over, and they are written as they are now. So all are, or the save could hold
            // the price of a deed without the deed.
            if (_waiting.Count > 0 && !_changed.IsEmpty) _changed.AddAll();
        }
    }

    private async Task<bool> WriteOnce()
    {
        _isWriting = true;
        try
        {
            var keywords = _changed.TakeAll();
            var state = _last.Next;
            return Conclude(await PrepareWrite(keywords, state).Run(), keywords, state);
        }
        finally
        {
            _isWriting = false;
        }
    }

    private EncipheredWrite PrepareWrite(IReadOnlyList<string> keywords, SavePoint state)
    {
        SaveCopies.ExpectFile();
        foreach (var companion in _companions) companion.OnSaving(state);
        _last = state;
        foreach (var keyword in keywords) Serialize(keyword);
        _dataModel.Sum = SaveSum.Blank;
        _dataModel.AppUserId = Copies.AppUserId;
        _dataModel.SaveLine = state.Line;
        _dataModel.SaveNumber = state.Number;
        return new(Copies.FilePath, _text.Write(_dataModel, keywords), Copies.Backup);
    }

    // One record that can't be written keeps its last text; it mustn't cost all the others.
    private void Serialize(string keyword)
    {
        try
        {
            _dataModel.GetData(keyword).Serialize();
        }
        catch (Exception e)
        {
            LogManager.sendLogErrorEvent(
                "Cannot write save record", LogPriority.HIGH, nameof(LocalDataStorage), nameof(SyncData),
                new Dictionary<string, object?> { ["keyword"] = keyword }.AppendExceptionExtra(e));
        }
    }

    private bool Conclude(string? text, IReadOnlyList<string> keywords, SavePoint state)
    {
        if (text == null)
        {
            foreach (var keyword in keywords) _changed.Add(keyword);
            return false;
        }
        // Meanwhile a newer state was written, or the save was deleted.
        if (state.Line != _last.Line || state.Number <= _storedNumber) return true;
        _storedNumber = state.Number;
        Copies.DeleteFormer();
        SaveCopies.KeepInPreferences(text);
        foreach (var companion in _companions) companion.OnSaved(state);
        return true;
    }
}
