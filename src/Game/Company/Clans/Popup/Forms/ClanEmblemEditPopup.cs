using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Company.Clans.Emblems;

namespace BrindleCove.Game.Company.Clans.Popup.Forms;

/// <param name="emblem">As it is now.</param>
/// <param name="owner">Gets the new one, if they keep it.</param>
public sealed class ClanEmblemEditPopupData(ClanEmblemData emblem, IClanEmblemSettable owner) : PopupData(nameof(ClanEmblemEditPopup))
{
    public ClanEmblemData Emblem => emblem;
    public IClanEmblemSettable Owner => owner;
}

/// <summary>One of all frames, and one of all pictures. Each sample shows the other part as it is chosen.</summary>
public sealed class ClanEmblemEditPopup : GamePopup<ClanEmblemEditPopupData>
{
    private static readonly Vector3 Squash = new(0.03f, -0.06f, 0);
    private const float SquashSeconds = 0.25f;

    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>As it is chosen so far.</summary>
    public ClanEmblem Large { get; set; } = null!; // these are set by the template
    public IReadOnlyList<ClanEmblemEditPopupItem> Items { get; set; } = [];

    public override void OnOutsideClick() => PopupManager.Hide(this);

    protected override void OnStart()
    {
        Large.SetData(Data.Emblem);
        AcceptButton!.Clicked.Add(Finish);
        Listen<ClanJoinSignal>(CloseIfOpen);
        Listen<ClanLeaveSignal>(CloseIfOpen);
        foreach (var item in Items) item.Button.Clicked.Add(() => Choose(item));
        Refresh();
    }

    private void Choose(ClanEmblemEditPopupItem item)
    {
        Large.SetPart(item.Part, item.Id);
        Large.Transform.Punch(Squash, SquashSeconds, vibrato: 3);
        Refresh();
        _signalBus.Fire(new ClanEmblemChangedSignal(Large.GetEmblemData()));
    }

    private void Refresh()
    {
        foreach (var item in Items) item.Show(Large.GetEmblemData());
    }

    private void Finish()
    {
        PopupManager.Hide(this);
        Data.Owner.SetEmblem(Large.GetEmblemData());
    }
}

/// <summary>A sample of one part.</summary>
public sealed class ClanEmblemEditPopupItem : Component
{
    public VelButton Button { get; set; } = null!; // all of these are set by the template
    public Image Card { get; set; } = null!;
    public ClanEmblem ClanEmblem { get; set; } = null!;
    public ClanEmblemData.Part Part { get; set; }
    public int Id { get; set; }

    public void Show(ClanEmblemData chosen)
    {
        var sample = chosen.Copy();
        sample.SetEmblemPart(Part, Id);
        ClanEmblem.SetData(sample);
        Card.Sprite = Pictures.Ui(chosen.GetShownPart(Part) == Id ? "card-chosen" : "card");
    }
}
