namespace BrindleCove.Framework.Core.Device;

/// <summary>The id by which advertisers would know the player. A desktop has none, and nobody may be followed.</summary>
public static class AdvertisementIdService
{
    public const string EmptyId = "00000000-0000-0000-0000-000000000000";

    /// <param name="callback">The id, whether the player may be followed, and what went wrong. One call for each request.</param>
    public static void GetAdvertisingIdentifierAsync(Action<string, bool, string> callback) => Answer(callback).Forget();

    private static async Task Answer(Action<string, bool, string> callback)
    {
        await Wait.NextFrame;
        callback(EmptyId, false, "Advertisement id is empty but no error message was provided");
    }
}
