using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.SoftReset;

namespace BrindleCove.Tools.Cheats.Entries;

internal static class SoftReset
{
    /// <summary>Saves a new beginning. What the running services still write can't follow.</summary>
    /// <param name="data">The save.</param>
    /// <param name="source">Who asks for it.</param>
    /// <param name="done">Begins the game again.</param>
    public static void Write(DataManager data, string source, Action done)
    {
        SoftDataReset.Reset(data, SoftDataReset.GetResetRewards(data));
        SoftDataReset.SetResetFlag(data);
        data.SaveAndClose(_ =>
        {
            data.ForceDisableLocalSync.Add(source);
            data.ForceDisableCloudSync.Add(source);
            done();
        });
    }
}
