namespace BrindleCove.Framework.Ui.Popups;

/// <summary>The cards at the rim of the game, beneath all windows.</summary>
internal sealed class PopupsAside
{
    private readonly List<BasePopup> _cards = [];

    /// <summary>The one that came last, but for those that wait for an answer.</summary>
    public BasePopup? Last => _cards.FindLast(card => card.IsAlive() && card is { IsClosing: false, IsPatient: false });

    public BasePopup? Find(string name) => _cards.FindNamed(name) is { IsClosing: false } card ? card : null;

    /// <summary>False: one of its kind is still there, if only to leave.</summary>
    public bool HasRoomFor(BasePopupData data) => _cards.FindNamed(data.Name) == null;

    public void Add(BasePopup card)
    {
        _cards.RemoveAll(static other => !other.IsAlive()); // they went with their scene
        _cards.Add(card);
        card.Transform.SiblingIndex = 0;
    }

    public void Remove(BasePopup card)
    {
        card.Alive()?.Object.Destroy();
        _cards.Remove(card);
    }
}
