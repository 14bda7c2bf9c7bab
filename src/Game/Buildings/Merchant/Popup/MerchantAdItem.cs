/*
 * Shows a rewarded film as a note that can be chosen among the orders. A click goes through
 * SetSelection, which changes the look and fires MerchantAdItemSelectedSignal; a chosen order
 * comes back as MerchantOrderItemSelectedSignal and clears the mark here. Init must run once for
 * each note, since it adds a click handler, a listener and the reward rows.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Buildings.Merchant.Popup;

/// <summary>The note of a film, which pays like a customer.</summary>
public sealed class MerchantAdItem : Component
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private MapItemDefinition _definition = null!; // these three are set by Init
    private MerchantModel _merchant = null!;
    private RewardedAdInfo _info = null!;
    private bool _isSelected;

    // Set by the template.
    public Image Ground { get; set; } = null!;
    public VelButton SelectButton { get; set; } = null!;
    public RectTransform RewardItemRoot { get; set; } = null!;
    public Template<MerchantRewardItem> RewardItemTemplate { get; set; } = null!;

    public void Init(MapItemDefinition definition, MerchantModel merchant, RewardedAdInfo info)
    {
        (_definition, _merchant, _info) = (definition, merchant, info);
        SelectButton.Clicked.Add(() =>
        {
            _soundManager.PlaySoundIfExists(TabBuilders.TabSound);
            SetSelection(true);
        });
        Listen<MerchantOrderItemSelectedSignal>(_ => ShowSelection(false));
        foreach (var reward in info.AdRewards) RewardItemTemplate.Create(RewardItemRoot).Init(reward);
    }

    public void SetSelection(bool isSelected)
    {
        // Choosing the note again fires no second signal, though the click sound has played by
        // then.
        if (_isSelected == isSelected) return;
        ShowSelection(isSelected);
        if (isSelected) _signalBus.Fire(new MerchantAdItemSelectedSignal(_definition, _merchant, _info, this));
    }

    /// <inheritdoc cref="MerchantOrderItem.ShowSelection"/>
    public void ShowSelection(bool isSelected)
    {
        // The flag changes with the picture even without a signal, so a note that MerchantBoard
        // marks as chosen from the start ignores a later SetSelection(true).
        _isSelected = isSelected;
        Ground.Sprite = Pictures.Ui(isSelected ? "card-chosen" : "card");
    }

    public void SetInteractable(bool on) => SelectButton.Interactable = on;
}
