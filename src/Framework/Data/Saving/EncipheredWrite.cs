using BrindleCove.Framework.Backend.Identity;
using BrindleCove.Framework.Core.Files;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>
/// Writes a JSON file in the form of <see cref="JsonSupport"/>, but enciphers and writes it behind the frame's back. If
/// the disk is full, the reserve gives way block by block, before the disk does anything else: a later write must find this one done.
/// </summary>
public sealed class EncipheredWrite
{
    private readonly Func<byte[]> _json;
    private readonly string _path;
    private readonly FormerFile? _former;
    private readonly InstallationSecrets _secrets = InstallationSecrets.Current;
    private readonly string _reserve = DiskUtils.AllocationFilePath;

    private string _text = "";
    private Exception? _error;
    private Exception? _backupError;
    private bool _hasUsedReserve;

    /// <param name="path">Below the data folder.</param>
    /// <param name="json">Gives it as UTF-8, behind the frame's back as well.</param>
    /// <param name="former">Keeps the file as it was before.</param>
    public EncipheredWrite(string path, Func<byte[]> json, FormerFile? former = null)
    {
        _json = json;
        _path = JsonSupport.GetPersistentFilePath(path);
        _former = former;
    }

    /// <summary>What was written, none if nothing was.</summary>
    public async Task<string?> Run()
    {
        if (IsRefused()) return null;
        await DiskQueue.Current.Run(Write);
        return Result();
    }

    /// <summary>As <see cref="Run"/>, done on return: for the moments after which perhaps no frame comes.</summary>
    public string? RunNow()
    {
        if (IsRefused()) return null;
        _ = DiskQueue.Current.Run(Write);
        DiskQueue.Current.Finish();
        return Result();
    }

    private static bool IsRefused()
    {
        if (JsonSupport.EnableWrite) return false;
        JsonSupport.LogException(JsonSupport.WritingIsOff());
        return true;
    }

    private void Write()
    {
        do TryOnce(); while (MakeRoom());
    }

    private void TryOnce()
    {
        _error = _backupError = null;
        try
        {
            if (_text.Length == 0) _text = Encipher();
            KeepBackup();
            AtomicFile.Write(_path, _text, durable: true);
            _former?.Note(_text);
        }
        catch (Exception e)
        {
            _error = e;
        }
    }

    private string Encipher()
    {
        var json = _json();
        SaveSum.Seal(json);
        return Aes.Encrypt(json, _secrets.Key, _secrets.Vector);
    }

    private void KeepBackup()
    {
        if (_former == null || !File.Exists(_path)) return;
        try
        {
            _former.Keep(_path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            _backupError = e;
        }
    }

    private bool MakeRoom()
    {
        if (!DiskUtils.MayHelp(_error)) return false;
        try
        {
            var isFreed = DiskUtils.FreeBlockAt(_reserve);
            _hasUsedReserve |= isFreed;
            return isFreed;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return false; // what is told is why the file couldn't be written
        }
    }

    private string? Result()
    {
        if (_hasUsedReserve) DiskUtils.TellOfBlocks();
        if (_backupError != null)
            LogManager.sendLogErrorEvent(
                "Cannot backup local user data", LogPriority.HIGH, nameof(LocalDataStorage), nameof(LocalDataStorage.SyncData),
                _backupError.GetExtra());
        if (_error == null) return _text;
        JsonSupport.LogException(_error);
        return null;
    }
}
