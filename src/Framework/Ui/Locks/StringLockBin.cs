namespace BrindleCove.Framework.Ui.Locks;

/// <summary>Locks by name, such as "RewardPopup".</summary>
public sealed class StringLockBin : LockBin<string>;
