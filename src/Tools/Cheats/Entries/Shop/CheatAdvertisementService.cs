/*
 * Asks the platform for the advertising id and shows the answer in four fields. ApplyCheat clears
 * the fields and marks them as waiting, and the callback fills them later through the same Show.
 */
using BrindleCove.Framework.Core.Device;

namespace BrindleCove.Tools.Cheats.Entries.Shop;

/// <summary>By which id advertisers would know this device.</summary>
public sealed class CheatAdvertisementService : BaseCheat
{
    public override string Icon => "video";
    public override void Prepare() => Show("", false, "", isWaiting: false);

    public override void ApplyCheat()
    {
        // Comes before the request, so an answer that arrives at once isn't overwritten by the
        // waiting state.
        Show("", false, "", isWaiting: true);
        AdvertisementIdService.GetAdvertisingIdentifierAsync((id, isTrackingEnabled, error) =>
            Show(id, isTrackingEnabled, error, isWaiting: false));
    }

    private void Show(string id, bool isTrackingEnabled, string error, bool isWaiting)
    {
        this.SetStringArgument("AdvertisementId", id);
        this.SetBoolArgument("IsTrackingEnabled", isTrackingEnabled);
        this.SetStringArgument("ErrorMessage", error);
        this.SetBoolArgument("IsWaitingResponse", isWaiting);
        this.RefreshView();
    }
}
