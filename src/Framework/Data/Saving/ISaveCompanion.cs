namespace BrindleCove.Framework.Data.Saving;

/// <summary>
/// Keeps a file that must agree with the save, such as the log of promised rewards. The calls come in the one order in
/// which a kill between two writes does no harm.
/// </summary>
public interface ISaveCompanion
{
    /// <summary>Another program keeps the file from being read just now. The save isn't opened before it lets go.</summary>
    bool IsHeld(string appUserId) => false;

    /// <summary>A save was read, or one has begun. Nothing of it has been written since.</summary>
    void OnSaveOpened(string appUserId, SavePoint last);

    /// <summary>The same save goes on under another player id.</summary>
    void OnSaveMoved(string appUserId);

    /// <summary>This state is about to be written. What it relies on must be in the <see cref="DiskQueue"/> on return.</summary>
    void OnSaving(SavePoint state);

    /// <summary>This state is on the disk.</summary>
    void OnSaved(SavePoint state);
}
