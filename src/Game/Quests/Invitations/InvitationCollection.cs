using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Quests.Invitations;

/// <summary>What people of the cove would like to do with the player once the story is told. They ask one after the other.</summary>
[ContentTable("Invitations")]
public sealed class InvitationCollection
{
    public List<Invitation> Invitations { get; set; } = [];
}

/// <summary>Either a wish of an island, or something that can be done again and again.</summary>
public sealed class Invitation
{
    /// <summary>The portrait of whoever asks.</summary>
    public string Speaker { get; set; } = "";
    public string TranslationKey { get; set; } = "";

    /// <summary>The quest of that wish; 0: none.</summary>
    public int WishId { get; set; }

    /// <summary>What else they would like to do.</summary>
    public TaskInfo? Task { get; set; }
}
