using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Map.Model;

/// <summary>What there is to know of a map before it is loaded.</summary>
public class MapInfo
{
    /// <summary>The map's index.</summary>
    public string TemplateName { get; set; } = "";
    public string TranslationKey { get; set; } = "";
    public bool IsPlayable { get; set; }
    public int UnlockLevel { get; set; }

    /// <summary>Its place on the journey.</summary>
    public int Order { get; set; }

    /// <summary>Makes clearing dearer. 0 counts as 1.</summary>
    public float EnergyMultiplier { get; set => field = value == 0 ? 1 : value; } = 1;

    /// <summary>None if nobody comes by ship.</summary>
    public Mooring? Mooring { get; set; }

    /// <summary>Boats that come in the course of the story, and stay.</summary>
    public Fleet? Fleet { get; set; }

    /// <summary>None if nobody comes in a boat of their own.</summary>
    public GuestBoat? GuestBoat { get; set; }

    /// <summary>Quests after which the line under its name is another one, the last of the story first.</summary>
    public List<int> TurningPoints { get; set; } = [];

    /// <summary>For the whole map.</summary>
    public List<ExchangeData> Rewards { get; set; } = [];
}
