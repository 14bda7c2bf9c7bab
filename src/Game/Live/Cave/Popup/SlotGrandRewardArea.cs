/*
 * Shows the last gift of the running cascade and the stage the player has reached, as in 3/12.
 * Init must be called once; after that a change of the cascade's status reads everything anew,
 * while the end of a stage only rewrites the number.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Live.Cascades;
using BrindleCove.Game.Live.Cascades.Progress;

namespace BrindleCove.Game.Live.Cave.Popup;

/// <summary>The last gift of the song, and how many stages lead there. It is there while the song is sung.</summary>
public sealed class SlotGrandRewardArea : Component
{
    [Inject] private readonly CascadeManager _cascadeManager = null!;
    [Inject] private readonly CascadeInfoManager _cascadeInfoManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    /// <summary>
    /// Kept from Refresh, because Show is also called by the stage signal, for which the track
    /// isn't read again.
    /// </summary>
    private int _stages;

    public VelButton GrandRewardButton { get; set; } = null!; // these are set by the template
    public Label Progress { get; set; } = null!;
    public AmountParts Reward { get; set; } = null!;

    public void Init()
    {
        Listen<CascadeStageEndTweenSignal>(signal => Show(signal.CurrentTrack));
        Listen<CascadeStatusSignal>(Refresh);
        Refresh();
    }

    private void Refresh()
    {
        var model = _cascadeManager.GetActiveCascadeProgressModelByFeature(CascadeFeatureConstants.CASCADE_SLOT_FEATURE);
        var track = model == null ? null : _cascadeInfoManager.GetCascadeTrackInfo(model.CascadeId, model.TrackId);
        // Without a running cascade, or without its track, the area hides itself.
        Object.SetActive(track != null);
        if (model == null || track == null) return;
        // Must be set before Show, which prints it.
        _stages = track.StageInfos.Count;
        Show(model.TrackStage);
        // Only the first reward of the last stage is shown; if there is none, icon and amount stay
        // as they were.
        if (track.StageInfos.LastOrDefault()?.Rewards is not [var last, ..]) return;
        _inventoryInfoProvider.SetIcon(Reward.Icon, last);
        Reward.Text.Text = last.Value.ToString(CultureInfo.InvariantCulture);
    }

    private void Show(int stage) => Progress.Text = string.Create(CultureInfo.InvariantCulture, $"{stage}/{_stages}");
}
