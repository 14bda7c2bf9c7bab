using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buffs;

namespace BrindleCove.Game.Live.Winds.Popup;

/// <param name="buffs">A page each.</param>
/// <param name="itemIndex">The page that is shown first.</param>
public sealed class BuffInfoPopupData(IReadOnlyList<BuffInfo> buffs, int itemIndex) : PopupData(nameof(BuffEventInfoPopup))
{
    public IReadOnlyList<BuffInfo> Buffs => buffs;
    public int ItemIndex => itemIndex;
}
