using BrindleCove.Backend;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Start;
using BrindleCove.Support.Headless;
using BrindleCove.Support.Saves;

namespace BrindleCove.Support;

/// <summary>What a test of the whole game wants to be different.</summary>
public sealed class TestGameOptions
{
    public const string Fresh = "fresh";

    /// <summary>"fresh" for a new player, or the folder of a device on which somebody has played; see <see cref="DeviceFolder"/>.</summary>
    public string Save { get; set; } = Fresh;
    public int Seed { get; set; } = 1;

    /// <summary>So many seconds later than usual it is, for a save that another process has played.</summary>
    public double Later { get; set; }

    /// <summary>"Base" or "TreasureIsland", to begin on an open island. None: where the save says.</summary>
    public string? Island { get; set; }

    /// <summary>Of the player on an open island.</summary>
    public int Level { get; set; } = OpenIsland.HighLevel;

    /// <summary>Changes a copy of the content before the game starts.</summary>
    public Action<TestContent>? Content { get; set; }

    /// <summary>Server settings in the place of the usual ones.</summary>
    public Dictionary<string, string> Settings { get; } = [];

    /// <summary>Features of the test on top of the game; none for the game as players have it.</summary>
    public GameParts? Parts { get; set; }

    /// <summary>The backend counts the player among those who work on the game, and their tools are there.</summary>
    public bool IsStaff { get; set; }

    /// <summary>A folder of published content that the game fetches in the place of its own.</summary>
    public string? Bundles { get; set; }

    /// <summary>The size of the picture to draw; none draws nothing, which is much faster.</summary>
    public (int Width, int Height)? Picture { get; set; }

    /// <summary>Draws on that instead of a picture in memory.</summary>
    public ISurface? Surface { get; set; }

    /// <summary>Paints every frame and works on several threads, as on the desktop. A run no longer repeats exactly.</summary>
    public bool IsMeasured { get; set; }

    /// <summary>Hears what is played. Time then passes as evenly as on the desktop.</summary>
    public Func<IClock, IAudioOutput>? Speakers { get; set; }

    /// <summary>Nothing else runs in the process, so that garbage is collected as on the desktop.</summary>
    public bool IsAlone { get; set; }

    /// <summary>False: the player is asked, as at the very first start.</summary>
    public bool HasConsent { get; set; } = true;
    public bool IsOnline { get; set; } = true;

    /// <summary>True: as soon as the player has the level, a window invites them to have neighbours.</summary>
    public bool IsInvited { get; set; }

    /// <summary>True: what comes by itself takes its time, as for players. Tests don't wait for it.</summary>
    public bool HasUsualWaits { get; set; }

    /// <summary>False: the test begins with the first frame, before anything has loaded.</summary>
    public bool Enters { get; set; } = true;

    /// <summary>Hears of all that the player gains and spends, in every start.</summary>
    public Ledger? Ledger { get; set; }

    /// <summary>True: the player has switched on what gems can shorten or replace.</summary>
    public bool WantsGemOffers { get; set; }

    /// <summary>True: the player has switched on clubs and races.</summary>
    public bool WantsCompany { get; set; }

    /// <summary>Does something to the files before each start. It gets the player's folder; the backend's lies beside it.</summary>
    public Action<string>? WhileClosed { get; set; }

    /// <summary>
    /// Gives a backend that several games share, and that outlives them. It gets the game's clock and what its own would be made with.
    /// </summary>
    public Func<FakeClock, BackendOptions, BackendInMemory>? Backend { get; set; }

    /// <summary>Answers in the backend's place; none lets the request through.</summary>
    public Func<HttpRequest, HttpAnswer?>? Interceptor { get; set; }
}
