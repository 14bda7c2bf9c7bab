namespace BrindleCove.Game.Live.Islands;

/// <summary>How an island looks in its windows: sky, three hills, and what stands there.</summary>
public sealed class EventView
{
    /// <summary>Above and at the horizon.</summary>
    public List<string> Sky { get; set; } = [];

    /// <summary>The farthest first.</summary>
    public List<string> Hills { get; set; } = [];
    public bool IsSnowing { get; set; }

    /// <summary>The farthest first.</summary>
    public List<EventViewThing> Things { get; set; } = [];
}

/// <summary>Places and sizes are shares of the view. X counts from its middle, Y from below to the foot of the thing.</summary>
public sealed class EventViewThing
{
    /// <summary>The name of a quest's picture.</summary>
    public string Picture { get; set; } = "";
    public float X { get; set; }
    public float Y { get; set; }
    public float Height { get; set; }
}
