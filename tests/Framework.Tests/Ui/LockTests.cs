/*
 * Drives a StringLockBin with a short script of steps and compares what its two kinds of listeners
 * heard with the state it ends in.
 */
using BrindleCove.Framework.Ui.Locks;

namespace BrindleCove.Framework.Tests.Ui;

public class LockTests
{
    /// <summary>
    /// A second "+A" doesn't count twice, so one "-A" opens the lock, yet each step is an update.
    /// Reset reaches neither listener. After "deaf" the lock listener is silent, while the update
    /// listener still counts to 3.
    /// </summary>
    [Theory]
    [InlineData("+A +A -A", "lock open", 3, false)]
    [InlineData("+A +B -A", "lock", 3, true)]
    [InlineData("-X", "", 1, false)]
    [InlineData("+A reset +A", "lock lock", 2, true)]
    [InlineData("+A deaf -A +A", "lock", 3, true)]
    public void Something_is_held_while_anybody_holds_it(string steps, string heard, int updates, bool locked)
    {
        var bin = new StringLockBin();
        var (told, updated) = (new List<string>(), 0);
        bin.AddLockChangedListener(on => told.Add(on ? "lock" : "open"));
        bin.AddLockBinUpdatedListener(_ => updated++);
        foreach (var step in steps.Split(' '))
        {
            if (step == "reset") bin.Reset();
            else if (step == "deaf") bin.RemoveAllListeners();
            else if (step[0] == '+') bin.Add(step[1..]);
            else bin.Remove(step[1..]);
        }

        Assert.Equal((heard, updates, locked), (string.Join(' ', told), updated, bin.IsLocked()));
    }
}
