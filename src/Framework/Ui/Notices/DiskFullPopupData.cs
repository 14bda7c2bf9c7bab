using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Notices;

public sealed class DiskFullPopupData(DiskFullPopupData.Type errorType) : PopupData(nameof(DiskFullPopup))
{
    public enum Type
    {
        /// <summary>There is no room for the reserve.</summary>
        AllocationError = 0,

        /// <summary>A write needed a part of the reserve.</summary>
        BufferUsed = 1,
    }

    public Type ErrorType => errorType;
}
