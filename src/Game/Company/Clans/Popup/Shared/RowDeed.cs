using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Company.Clans.Popup.Shared;

public enum DeedState
{
    /// <summary>There is nothing to do.</summary>
    None,
    Ready,

    /// <summary>The service hasn't answered yet.</summary>
    Busy,
    Done,
}

/// <summary>The right end of a row: what a deed brings, and its button; then an hourglass, then a tick with a word.</summary>
public sealed class RowDeed : Component
{
    public const float Width = 336;

    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    public VelButton Button { get; set; } = null!; // all of these are set by the builder
    public SceneObject Busy { get; set; } = null!;
    public LocalizedLabelUI DoneText { get; set; } = null!;
    public SceneObject Gift { get; set; } = null!;
    public Image GiftIcon { get; set; } = null!;
    public Label GiftAmount { get; set; } = null!;

    /// <param name="deed">The key of the word on the button.</param>
    /// <param name="done">The key of the word behind the tick.</param>
    public void Name(string deed, string done)
    {
        Button.Face().Label.Object.Get<LocalizedLabelUI>()!.SetLocalizationTextKey(deed);
        DoneText.SetLocalizationTextKey(done);
    }

    /// <param name="gift">What the player gets for it; none if that goes without saying.</param>
    public void Show(DeedState state, ExchangeData? gift)
    {
        Button.Object.SetActive(state == DeedState.Ready);
        Busy.SetActive(state == DeedState.Busy);
        DoneText.Transform.Parent!.Object.SetActive(state == DeedState.Done);
        Gift.SetActive(state == DeedState.Ready && gift != null);
        if (!Gift.ActiveSelf) return;
        _inventoryInfoProvider.SetIcon(GiftIcon, gift!);
        GiftAmount.Text = string.Create(CultureInfo.InvariantCulture, $"+{gift!.Value}");
    }
}
