using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.SoftReset;

namespace BrindleCove.Tools.Cheats.Entries;

internal static class SoftReset
{
    /// <summary>Saves a new beginning.</summary>
    /// <param name="data">The save.</param>
    /// <param name="done">Begins the game again.</param>
    public static void Write(DataManager data, Action done)
    {
        SoftDataReset.Reset(data, SoftDataReset.GetResetRewards(data));
        SoftDataReset.SetResetFlag(data);
        data.SaveAndClose(_ => done());
    }
}
