using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Framework.Ui.Notices;

/// <param name="key">Of a page of the house: its texts end with ".title" and ".text".</param>
public sealed class HousePagePopupData(string key) : PopupData(nameof(HousePagePopup))
{
    public string Key => key;
}

/// <summary>Terms, or how we treat what we know of somebody.</summary>
public sealed class HousePagePopup : GamePopup<HousePagePopupData>
{
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public Label Text { get; set; } = null!; // set by the template

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        this.Frame().Title.Text = _localizationManager.GetLocalizedString(Data.Key + ".title");
        Text.Text = _localizationManager.GetLocalizedString(Data.Key + ".text");
    }
}
