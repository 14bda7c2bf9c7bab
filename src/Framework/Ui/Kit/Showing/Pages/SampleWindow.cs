using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit.Showing.Pages;

/// <summary>A window without a purpose.</summary>
public sealed class SampleWindow : BrcBasePopup;
