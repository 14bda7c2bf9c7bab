namespace BrindleCove.Game.Decorations.Items;

/// <summary>What a decoration does when it is tapped.</summary>
public abstract class DecorationItemBehaviour : Component, IComparable<DecorationItemBehaviour>
{
    [Inject] protected readonly IDecorationManager DecorationManager = null!;

    public DecorationItem DecorationItem { get; private set; } = null!; // set by Init

    /// <summary>Until it is disabled: the object may come back as the decoration of another slot.</summary>
    public bool IsInitialized { get; private set; }
    public int ClickPriority => DecorationItemClickPriority.GetPriority(GetType());

    /// <summary>The highest priority comes first.</summary>
    public int CompareTo(DecorationItemBehaviour? other) => (other?.ClickPriority ?? 0) - ClickPriority;

    public void Init(DecorationItem decorationItem)
    {
        (DecorationItem, IsInitialized) = (decorationItem, true);
        OnInit();
    }

    /// <summary>True if the tap was meant for this.</summary>
    public virtual bool OnClick() => false;

    protected virtual void OnInit() { }

    protected override void OnDisable() => IsInitialized = false;
}
