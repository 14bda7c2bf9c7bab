namespace BrindleCove.Framework.Ui.Locks;

/// <summary>Each caller holds it under a name.</summary>
public sealed class StringLockBin : LockBin<string>;
