using BrindleCove.Framework.Backend.Users;
using BrindleCove.Game.Map.Navigation;

namespace BrindleCove.Game.Map.Clouds;

/// <summary>How long work on the fog may hold up a frame.</summary>
public static class CloudUpdateYieldSettings
{
    private const string MultiplierKey = "Cloud_Update_YieldInterval_Multiplier";

    /// <summary>In seconds.</summary>
    public static float GetYieldInterval(IUserManager userManager) => TimeSlice.ReadInterval(userManager, MultiplierKey, "1.25");
}
