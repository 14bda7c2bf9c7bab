using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Company.Accounts;

/// <summary>The game to which an account leads, while the player signs in to that.</summary>
internal sealed class OtherGame(SocialApi socialApi, WispCoreClient remoteClient)
{
    public SocialApi Api => socialApi;

    /// <summary>Logged in as its player.</summary>
    public WispCoreClient Client => remoteClient;
    public Dictionary<string, SerializableData> Records { get; } = [];

    /// <summary>Of the identities with which devices play it.</summary>
    public IReadOnlyList<string> Marks { get; set; } = [];
}
