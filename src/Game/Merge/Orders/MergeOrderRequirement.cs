using System.Globalization;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Merge.Popup;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Orders;

/// <summary>One thing that an order asks for: a tick, or the way to it. A tap shows its chain.</summary>
public sealed class MergeOrderRequirement : Component
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private bool _lockRefresh;

    public Image Background { get; set; } = null!; // all of these are set by the template
    public Image ItemIcon { get; set; } = null!;
    public Image TickIcon { get; set; } = null!;
    public Image Lens { get; set; } = null!;
    public Label AmountText { get; set; } = null!;
    public TableButton HintButton { get; set; } = null!;

    /// <summary>To the next one on the slip.</summary>
    public float Gap { get; set; }

    public int DefinitionId { get; private set; }
    public int RequiredAmount { get; private set; }

    public void Init(int definitionId, int amount, int requiredAmount, Sprite? itemIcon)
    {
        (DefinitionId, RequiredAmount, ItemIcon.Sprite) = (definitionId, requiredAmount, itemIcon);
        HintButton.Clicked.Add(() => OnHintClicked(definitionId));
        Show(amount);
    }

    public void Refresh()
    {
        if (!_lockRefresh) Show(TileRemoveManager.Instance.GetItemCountOnBoard(DefinitionId));
    }

    /// <summary>It was handed over: what lies on the board from now on is for others.</summary>
    public void LockRefresh(bool isLocked) => _lockRefresh = isLocked;

    /// <summary>A thing for the order has flown in.</summary>
    public void Receive()
    {
        _soundManager.PlaySoundIfExists(MomentSounds.TickSound);
        TickIcon.Transform.Punch(new(0.6f, 0.6f, 0), 0.4f, 3);
    }

    /// <summary>Draws the eye to a thing that is still missing.</summary>
    public void StepForward()
    {
        if (!Lens.Object.ActiveSelf) return;
        Transform.Punch(new(0.2f, 0.2f, 0), 0.5f, 3);
    }

    private void OnHintClicked(int definitionId) => _popupManager.Show(new MergeItemChainPopupData(definitionId));

    private void Show(int amount)
    {
        AmountText.Text = string.Create(CultureInfo.InvariantCulture, $"{amount}/{RequiredAmount}");
        var isEnough = amount >= RequiredAmount;
        TickIcon.Object.SetActive(isEnough);
        Lens.Object.SetActive(!isEnough);
        Background.Sprite = Pictures.Ui(isEnough ? "card-chosen" : "inset");
    }
}
