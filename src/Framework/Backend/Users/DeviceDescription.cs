using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Services.UserService;
using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Framework.Backend.Users;

internal static class DeviceDescription
{
    /// <summary>The kind of machine, and nothing that would tell it from others of its kind.</summary>
    public static UserRequestDevice Make(string networkType) => new()
    {
        appversion = VersionHelper.getGameVersion(),
        platform = DeviceHelper.GetPlatform(),
        osversion = DeviceHelper.GetOsVersion(),
        _class = DeviceHelper.GetDeviceType(),
        duid = "",
        con = networkType,
        year = DeviceHelper.GetDeviceYear(),
    };
}
