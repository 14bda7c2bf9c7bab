namespace BrindleCove.Game.Map.Items.Behaviours;

/// <summary>What a kind of item does beyond standing there. It lives on the object of its item.</summary>
public abstract class MapItemBehaviour : Component, IDisposable, IComparable<MapItemBehaviour>
{
    public MapItem MapItem { get; set; } = null!; // set by whoever builds the item

    /// <summary>Set at the end of <see cref="Init"/>, but only by the heirs that ask for it.</summary>
    public bool IsInitialized { get; protected set; }

    /// <summary>Something there is ready and waits for the player: nobody who stands before it takes the click.</summary>
    public virtual bool IsReadyForPlayer => false;

    /// <summary>The next tap there pays at once what it costs.</summary>
    public virtual bool TakesPay => false;

    public int ClickPriority => MapItemClickPriority.GetPriority(GetType());

    /// <summary>The highest priority comes first.</summary>
    public int CompareTo(MapItemBehaviour? other) => (other?.ClickPriority ?? 0) - ClickPriority;

    /// <summary>The item stands on the map and its services are there.</summary>
    public abstract void Init();

    /// <summary>The item leaves the map; its object may come back as another one.</summary>
    public virtual void Dispose() => IsInitialized = false;

    /// <summary>True if the tap was meant for this.</summary>
    public virtual bool MapItemOnClickHandler() => false;
    public virtual bool MapItemOnHoldHandler() => false;

    /// <summary>Called by the heirs that need it.</summary>
    public virtual void SubscribeSignals() { }

    /// <summary>Nobody calls it: whatever an heir listens to ends with its component.</summary>
    public virtual void UnsubscribeSignals() { }
}
