namespace BrindleCove.Framework.Ui.Popups;

/// <summary>A popup that is opened with data of its own class. The popup service lets no other data in.</summary>
public abstract class GamePopup<TData> : BrcBasePopup where TData : BasePopupData
{
    /// <summary>What it was opened with.</summary>
    public new TData Data => (TData)base.Data;

    protected internal override bool Takes(BasePopupData data) => data is TData;
}
